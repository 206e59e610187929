import { matchRoutes } from "react-router";
import { loadModules, RoutedPage } from "@/core/navigation/RoutedPage";
import { routes } from "./routes";

/** Fetches what the page at an address needs, before it is shown. */
export const loadPage = async (path: string) => {
  const [match] = matchRoutes(routes, path) ?? [];
  if (match) await loadModules(match.route);
};

export const routeTable = routes.map(({ path, layouts, page }) => ({
  path,
  element: <RoutedPage layouts={layouts} page={page} />,
}));
