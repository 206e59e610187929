import { type ComponentType, lazy, type PropsWithChildren } from "react";
import { matchRoutes, type Params, useParams } from "react-router";
import { prefetchRequest, whenPrefetchesSent } from "../../api/prefetchedRequests";
import { type LayoutLoader, listPrefetchedPaths, type PageLoader, type Route } from "./route";
import { PageCodeError } from "./routeErrors";

type Loader = PageLoader | LayoutLoader;
type AnyComponent = ComponentType<PropsWithChildren>;
type LoadedCode = { default: AnyComponent; routes?: Route[] };
type RouteChunk = {
  loading: Promise<LoadedCode>;
  loaded: LoadedCode | null;
  /** Never changes once rendered, so that a layout shared by two pages stays mounted from one to the other. */
  rendered: AnyComponent | null;
  hasFailed: boolean;
};

const chunks = new Map<Loader, RouteChunk>();

const loadChunk = (load: Loader) => {
  const loading = load().catch((cause) => {
    throw new PageCodeError(cause);
  });
  const chunk: RouteChunk = { loading, loaded: null, rendered: null, hasFailed: false };
  chunk.loading.then(
    (loaded) => {
      chunk.loaded = loaded;
    },
    () => {
      chunk.hasFailed = true;
    },
  );
  chunks.set(load, chunk);
  return chunk;
};

/** A loaded chunk renders without `lazy`, which would flash the Suspense fallback. */
const componentOf = (load: Loader) => {
  const chunk = chunks.get(load) ?? loadChunk(load);
  chunk.rendered ??= chunk.loaded?.default ?? lazy(() => chunk.loading);
  return chunk.rendered;
};

/**
 * Loads the code of the page at a URL and of its layouts in parallel, retrying chunks that failed before. Given a
 * workspace, requests the page's data meanwhile. Never rejects: a failure shows when the page is rendered.
 */
export const preloadRoute = async (routes: Route[], url: string, espaceId: number | null = null) => {
  const [match] = matchRoutes(routes, url) ?? [];
  if (!match) return;
  const { layouts, page } = match.route;
  // A module that was opened before shows what its frame has in the cache.
  const isOpenedModule = Boolean(chunks.get(page)?.loaded?.routes);
  if (espaceId !== null && !isOpenedModule) {
    for (const path of listPrefetchedPaths(match)) prefetchRequest(path, espaceId);
  }
  // The requests leave first: running the page's code blocks the main thread, and would hold them back.
  await whenPrefetchesSent();

  await Promise.allSettled(
    [...layouts, page].map(async (load) => {
      const known = chunks.get(load);
      const loaded = await (known && !known.hasFailed ? known : loadChunk(load)).loading;
      if (loaded.routes) await preloadRoute(loaded.routes, url, espaceId);
    }),
  );
};

const recordIdsOf = (params: Params) =>
  Object.keys(params)
    .filter((name) => /id$/i.test(name))
    .map((name) => params[name])
    .join("/");

export const RoutedPage = ({ route: { layouts, page, keepMounted } }: { route: Route }) => {
  const Page = componentOf(page);
  const params = useParams();
  // Remounted for another record, so that no form saves the data of the previous one.
  const key = keepMounted ? "" : recordIdsOf(params);
  return layouts.map(componentOf).reduceRight((inside, Layout) => <Layout>{inside}</Layout>, <Page key={key} />);
};
