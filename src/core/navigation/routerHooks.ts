import { useMemo } from "react";
import { useLocation, useParams } from "react-router";
import { isPathUnder } from "./appPaths";
import { type NavigationOptions, openLink } from "./openLink";

export type RouteParamName =
  | "accountId"
  | "batchId"
  | "deviceId"
  | "documentType"
  | "entityId"
  | "entityType"
  | "entryId"
  | "genre"
  | "groupe"
  | "id"
  | "journalId"
  | "modelId"
  | "module"
  | "moduleKey"
  | "nom"
  | "partnerId"
  | "pays"
  | "query"
  | "siteId"
  | "step"
  | "templateId"
  | "token"
  | "type";

/** A page’s URL params; the lists hold the segments matched by a catch-all. */
export type RouteParams = { readonly [name in RouteParamName]?: string } & {
  readonly segments?: string[];
  readonly unavailablePath?: string[];
};

export type PushOptions = NavigationOptions & {
  /** In a split pane, gives the URL to the mounted page instead of mounting another: for a `keepMounted` route. */
  keepPage?: boolean;
};

export type Router = {
  push(href: string, options?: PushOptions): void;
  replace(href: string, options?: NavigationOptions): void;
  back(): void;
  forward(): void;
  /** Sends a window focus event, on which listeners revalidate. */
  refresh(): void;
};

const router: Router = {
  push: (href, { scroll = true } = {}) => openLink(href, false, { scroll }),
  replace: (href, { scroll = true } = {}) => openLink(href, true, { scroll }),
  back: () => window.history.back(),
  forward: () => window.history.forward(),
  refresh: () => window.dispatchEvent(new Event("focus")),
};

export const useRouter = () => router;

export const usePathname = () => useLocation().pathname;

export const useSearchParams = () => {
  const { search } = useLocation();
  return useMemo(() => new URLSearchParams(search), [search]);
};

export const useRouteParams = (): RouteParams => {
  const { "*": rest = "", ...params } = useParams();
  const pathname = usePathname();
  const segments = rest.split("/").filter(Boolean);
  if (segments.length === 0) return params;
  return isPathUnder(pathname, "/comptes/messages")
    ? { ...params, segments }
    : { ...params, unavailablePath: segments };
};
