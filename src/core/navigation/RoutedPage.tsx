import { type ComponentType, lazy, type PropsWithChildren } from "react";
import { useParams } from "react-router";
import type { LayoutLoader, PageLoader, Route } from "./route";

type Loader = PageLoader | LayoutLoader;
type AnyComponent = ComponentType<PropsWithChildren>;
type RouteModule = {
  loading: Promise<{ default: AnyComponent }>;
  loaded: AnyComponent | null;
  /** What is drawn, always the same once it was: so a layout that two pages share stays mounted from one to the other. */
  drawn: AnyComponent | null;
  hasFailed: boolean;
};
type PageInLayouts = Pick<Route, "layouts" | "page">;

const modules = new Map<Loader, RouteModule>();

const loadModule = (load: Loader) => {
  const module: RouteModule = { loading: load(), loaded: null, drawn: null, hasFailed: false };
  module.loading.then(
    (loaded) => {
      module.loaded = loaded.default;
    },
    () => {
      module.hasFailed = true;
    },
  );
  modules.set(load, module);
  return module;
};

/** A module that is there already shows at once, without a loading sign for an instant. */
const componentOf = (load: Loader) => {
  const module = modules.get(load) ?? loadModule(load);
  module.drawn ??= module.loaded ?? lazy(() => module.loading);
  return module.drawn;
};

/** Fetches the code of a page and of its layouts, all at once; again what could not be fetched before. */
export const loadModules = async ({ layouts, page }: PageInLayouts) => {
  const needed = [...layouts, page].map((load) => {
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

export const RoutedPage = ({ layouts, page }: PageInLayouts) => {
  const Page = componentOf(page);
  // The page of another record starts afresh, so that no form saves the data of the one before.
  const record = recordOf(useParams());
  return layouts.map(componentOf).reduceRight((inside, Layout) => <Layout>{inside}</Layout>, <Page key={record} />);
};
