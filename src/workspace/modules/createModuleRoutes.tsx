/*
 * Builds a module's routes once, when the module is set up, and returns them with a component that
 * switches between them. The module's own pages and the two presentation pages share a layout; a
 * catch-all for the rest of /espace stands outside it.
 */
import type { ComponentType, PropsWithChildren } from "react";
import { type LayoutLoader, type PageLoader, type Pages, within } from "@/core/navigation/routes/route";
import { addToRouteManifest } from "@/ui/page/header/routeManifest";
import { PageSwitch, withElements } from "../split/pages/WorkspacePages";
import type { ModuleDeclaration } from "./defineModule";

/** Loads a component that all modules share, bound to this module's props. */
const loadWith =
  <Props extends object>(
    props: Props,
    load: () => Promise<{ default: ComponentType<PropsWithChildren<Props>> }>,
  ): LayoutLoader & PageLoader =>
  async () => {
    // Each run makes a new component type, which React would mount afresh; a caller has to keep
    // the result to preserve the state below it.
    const { default: Shared } = await load();
    return { default: ({ children }: PropsWithChildren) => <Shared {...props}>{children}</Shared> };
  };

/** A module's route table (its own pages and its two presentation pages), with the component that renders it. */
export const createModuleRoutes = (module: ModuleDeclaration, ownPages: Pages) => {
  const { key: moduleKey } = module;
  // A module with its own layout isn't given the shared one, which takes the module's menu as
  // props.
  const layout =
    "layout" in module ? module.layout : loadWith({ moduleKey, ...module.menu }, () => import("./ModuleLayout"));
  // The presentation pages come after the own pages, so they win if both name the same path.
  const routes = [
    ...within([layout], {
      ...ownPages,
      [`/espace/${moduleKey}/details`]: loadWith({ moduleKey }, () => import("./ModuleDetailsPage")),
      [`/espace/${moduleKey}/details/features`]: loadWith({ moduleKey }, () => import("./ModuleFeaturesPage")),
    }),
    ...within([], { "/espace/*": () => import("../unavailable/EspaceUnavailablePathPage") }),
  ];
  addToRouteManifest(routes.map(({ path }) => path));
  // Prepared outside the component, so that a new render reuses the same pages.
  const pages = withElements(routes);
  return { default: () => <PageSwitch pages={pages} />, routes };
};
