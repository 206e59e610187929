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

/** What the address of a page carries; the lists hold the rest of an address without an end of its own. */
export type RouteParams = { readonly [name in RouteParamName]?: string } & {
  readonly segments?: string[];
  readonly unavailablePath?: string[];
};

export type Router = {
  push(href: string, options?: NavigationOptions): void;
  replace(href: string, options?: NavigationOptions): void;
  back(): void;
  forward(): void;
  /** Asks everything that shows data to check it again. */
  refresh(): void;
  prefetch(href: string): void;
};

const router: Router = {
  push: (href, options) => openLink(href, false, options),
  replace: (href, options) => openLink(href, true, options),
  back: () => window.history.back(),
  forward: () => window.history.forward(),
  refresh: () => window.dispatchEvent(new Event("focus")),
  prefetch: () => {},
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
