import type { ComponentType, PropsWithChildren } from "react";
import type { LayoutLoader, PageLoader } from "@/core/navigation/route";
import type { ModuleDeclaration } from "./defineModule";

/** Loads a component that all modules share, as the one of this module. */
const loadWith =
  <Props extends object>(
    props: Props,
    load: () => Promise<{ default: ComponentType<PropsWithChildren<Props>> }>,
  ): LayoutLoader & PageLoader =>
  async () => {
    const { default: Shared } = await load();
    return { default: ({ children }: PropsWithChildren) => <Shared {...props}>{children}</Shared> };
  };

/** What stands around every page of a module. */
export const moduleLayout = (module: ModuleDeclaration) =>
  "layout" in module
    ? module.layout
    : loadWith({ moduleKey: module.key, ...module.menu }, () => import("./ModuleLayout"));

/** The pages of a module: its own, and those on which it presents itself. */
export const modulePages = ({ key: moduleKey, pages }: ModuleDeclaration): Record<string, PageLoader> => ({
  ...pages,
  [`/espace/${moduleKey}/details`]: loadWith({ moduleKey }, () => import("./ModuleDetailsPage")),
  [`/espace/${moduleKey}/details/features`]: loadWith({ moduleKey }, () => import("./ModuleFeaturesPage")),
});
