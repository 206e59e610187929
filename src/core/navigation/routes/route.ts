import type { ComponentType, PropsWithChildren } from "react";
import type { RouteMatch } from "react-router";
import { parseId } from "../../records/parseId";

/** A page that has a route table of its own, as a module does, exports it so that it can be preloaded too. */
export type PageLoader = () => Promise<{ default: ComponentType; routes?: Route[] }>;
export type LayoutLoader = () => Promise<{ default: ComponentType<PropsWithChildren> }>;

type PageOptions = {
  /** API paths that the page reads in the active workspace, requested while its code loads. `:id` comes from the URL. */
  prefetch?: string[];
  /** A page is remounted when an id in its URL changes, unless it is a list beside a detail and says so here. */
  keepMounted?: boolean;
};

/** A URL pattern, the layouts around its page from the outermost in, and the page. */
export type Route = PageOptions & { path: string; layouts: LayoutLoader[]; page: PageLoader };

/** What to prefetch for a URL. Only positive integers go from it into a request path. */
export const listPrefetchedPaths = ({ route: { prefetch = [] }, params }: RouteMatch<string, Route>) =>
  prefetch.flatMap((pattern) => {
    const segments = pattern.split("/").map((part) => (part.startsWith(":") ? parseId(params[part.slice(1)]) : part));
    return segments.includes(null) ? [] : segments.join("/");
  });

/** Pages by URL pattern. Those that name the same `layout` share it: it stays mounted from one to the other. */
export type Pages<Path extends string = string> = Record<
  Path,
  PageLoader | (PageOptions & { page: PageLoader; layout?: LayoutLoader })
>;

/** The routes of pages that stand inside the same layouts. */
export const within = (layouts: LayoutLoader[], pages: Pages): Route[] =>
  Object.entries(pages).map(([path, entry]) => {
    if (typeof entry === "function") return { path, layouts, page: entry };
    const { layout, ...route } = entry;
    return { ...route, path, layouts: layout ? [...layouts, layout] : layouts };
  });
