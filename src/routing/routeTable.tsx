import { preloadRoute, RoutedPage } from "@/core/navigation/routes/RoutedPage";
import { routes } from "./routes";

/** Loads the code of the page at a URL before it is shown; given a workspace, requests its data too. */
export const loadPage = (url: string, espaceId: number | null = null) => preloadRoute(routes, url, espaceId);

export const routeTable = routes.map((route) => ({ path: route.path, element: <RoutedPage route={route} /> }));
