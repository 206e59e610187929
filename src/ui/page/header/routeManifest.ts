import { normalizeTabHref } from "./tabLabelForHref";

/** These match every URL of a workspace or a module, also those that have no page. */
const workspaceCatchAll = /^\/espace\/(\w+\/)?\*$/;

const pagePatterns = new Set(["/"]);
let anyPage = /^\/$/;

/** Registers route patterns: the application's at start, a module's when its route table is loaded. */
export const addToRouteManifest = (paths: readonly string[]) => {
  for (const path of paths) {
    if (!workspaceCatchAll.test(path)) pagePatterns.add(path.replace(/:\w+/g, "[^/]+").replace(/\/\*$/, "(/.*)?"));
  }
  anyPage = new RegExp(`^(${[...pagePatterns].join("|")})$`);
};

/** The nearest parent path that is a page; null for "/". */
export const nearestExistingParentRoute = (path: string): string | null => {
  const page = normalizeTabHref(path);
  if (page === "/") return null;
  const parent = page.slice(0, page.lastIndexOf("/")) || "/";
  return anyPage.test(parent) ? parent : nearestExistingParentRoute(parent);
};

/** The default target of a module page's back button; null for the module's first page, and outside a module. */
export const pageHeaderBackHref = (pathname: string, isInModule: boolean) =>
  isInModule && /^\/espace(\/[^/]+){2}/.test(pathname) ? nearestExistingParentRoute(pathname) : null;
