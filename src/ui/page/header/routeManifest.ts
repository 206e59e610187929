import { normalizeTabHref } from "./tabLabelForHref";

/** Below /espace every address has a page: without one of its own, the page which says that it is not available. */
const unavailablePath = "/espace/*";

let anyPage = /^\/$/;

/** Tells which pages there are. Filled once at start from the list of routes, whose pages import this file. */
export const setRouteManifest = (paths: readonly string[]) => {
  const patterns = paths
    .filter((path) => path !== unavailablePath)
    .map((path) => path.replace(/:\w+/g, "[^/]+").replace(/\/\*$/, "(/.*)?"));
  anyPage = new RegExp(`^(${patterns.join("|")})$`);
};

/** The page above another one; null above the first. */
export const nearestExistingParentRoute = (path: string): string | null => {
  const page = normalizeTabHref(path);
  if (page === "/") return null;
  const parent = page.slice(0, page.lastIndexOf("/")) || "/";
  return anyPage.test(parent) ? parent : nearestExistingParentRoute(parent);
};
