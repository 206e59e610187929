import { type ComponentType, type LazyExoticComponent, lazy, type PropsWithChildren } from "react";
import { useParams } from "react-router";
import type { LayoutLoader, PageLoader, Route } from "@/routing/routes";

type Loader = PageLoader | LayoutLoader;

/** Always the same component for a module, so that a layout which two pages share stays mounted. */
const components = new Map<Loader, LazyExoticComponent<ComponentType<PropsWithChildren>>>();
const failedLoaders = new Set<Loader>();

const componentOf = (load: Loader) => {
  const known = components.get(load);
  if (known) return known;
  const component = lazy(async () => {
    try {
      return await load();
    } catch (error) {
      failedLoaders.add(load);
      throw error;
    }
  });
  components.set(load, component);
  return component;
};

/** Once the error has shown: what could not be fetched is asked for again the next time. */
export const forgetFailedPages = () => {
  for (const load of failedLoaders) components.delete(load);
  failedLoaders.clear();
};

/** A page inside its layouts. That of another record starts afresh, so that no form saves the data of the one before. */
export const RoutedPage = ({ layouts, page }: Pick<Route, "layouts" | "page">) => {
  const records = Object.entries(useParams()).filter(([name]) => /id$/i.test(name));
  const Page = componentOf(page);
  return layouts
    .map(componentOf)
    .reduceRight((inside, Layout) => <Layout>{inside}</Layout>, <Page key={records.join("/")} />);
};
