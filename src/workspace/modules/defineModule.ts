import type { LayoutLoader, PageLoader, Pages } from "@/core/navigation/routes/route";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { ModuleLandingConfig } from "./landing/ModuleLandingConfig";
import type { ModuleShellConfig } from "./ModuleShell";

/** The usual frame shows the module's menu to whoever may use it; a module with other needs brings a frame of its own. */
type ModuleFrame = { menu: Omit<ModuleShellConfig, "moduleKey"> } | { layout: LayoutLoader };

export type ModulePages<Key extends ModuleKey> = Pages<`/espace/${Key}${string}`>;

export type ModuleDeclaration<Key extends ModuleKey = ModuleKey> = ModuleFrame & {
  key: Key;
  /** The URL of a square picture. */
  logo: string;
  /** How the module presents itself, to visitors and to the members of a workspace. */
  landing: () => Promise<{ default: ModuleLandingConfig }>;
  dashboard?: PageLoader;
  /** API paths that the module’s frame reads before it shows a page, requested as the module is first opened. */
  prefetch?: string[];
  /** The module’s `pages.ts`, loaded with the module so that the entry doesn't grow with its pages. */
  pages: () => Promise<{ default: ModulePages<Key> }>;
};

/** Declares a module of the workspaces, in a file named `module.ts`: that name is how the application finds it. */
export const defineModule = <Key extends ModuleKey>(module: ModuleDeclaration<Key>) => module;
