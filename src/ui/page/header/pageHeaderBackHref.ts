import { nearestExistingParentRoute } from "./routeManifest";

/** Where a page of a module leads back to by itself; null for the module's first page, and outside a module. */
export const pageHeaderBackHref = (pathname: string, isInModule: boolean) =>
  isInModule && /^\/espace(\/[^/]+){2}/.test(pathname) ? nearestExistingParentRoute(pathname) : null;
