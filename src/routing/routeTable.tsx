import { type ComponentType, type LazyExoticComponent, lazy, type PropsWithChildren } from "react";
import { matchRoutes, useParams } from "react-router";
import { type LayoutLoader, type PageLoader, type Route, routes } from "./routes";

type Loader = PageLoader | LayoutLoader;
type RouteModule = {
  Component: LazyExoticComponent<ComponentType<PropsWithChildren>>;
  loading: Promise<unknown>;
  hasFailed: boolean;
};

/** One component for each module, so that a layout which two pages share stays mounted from one to the other. */
const modules = new Map<Loader, RouteModule>();

const loadModule = (load: Loader) => {
  const loading = load();
  const module: RouteModule = { Component: lazy(() => loading), loading, hasFailed: false };
  loading.catch(() => {
    module.hasFailed = true;
  });
  modules.set(load, module);
  return module;
};

const componentOf = (load: Loader) => (modules.get(load) ?? loadModule(load)).Component;

/** Fetches the code of an address' page and of its layouts, all at once; again what could not be fetched before. */
export const loadPage = async (path: string) => {
  const [match] = matchRoutes(routes, path) ?? [];
  if (!match) return;
  const needed = [...match.route.layouts, match.route.page].map((load) => {
    const known = modules.get(load);
    return known && !known.hasFailed ? known : loadModule(load);
  });
  await Promise.allSettled(needed.map(({ loading }) => loading));
};

/** Which record an address is about. */
const recordOf = (params: Readonly<Record<string, string | undefined>>) =>
  Object.keys(params)
    .filter((name) => /id$/i.test(name))
    .map((name) => params[name])
    .join("/");

const RoutedPage = ({ layouts, page }: Pick<Route, "layouts" | "page">) => {
  const Page = componentOf(page);
  // The page of another record starts afresh, so that no form saves the data of the one before.
  const record = recordOf(useParams());
  return layouts.map(componentOf).reduceRight((inside, Layout) => <Layout>{inside}</Layout>, <Page key={record} />);
};

export const routeTable = routes.map(({ path, layouts, page }) => ({
  path,
  element: <RoutedPage layouts={layouts} page={page} />,
}));
