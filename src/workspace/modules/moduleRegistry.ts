import type { ModuleKey } from "@/core/records/moduleKeys";
import type { ModuleDeclaration } from "./defineModule";

const declarations = import.meta.glob<ModuleDeclaration>("/src/**/module.ts", { eager: true, import: "default" });

/** The modules of this application, each as its own folder declares it. */
export const moduleRegistry = Object.values(declarations);

/** A module's declaration; undefined for one whose pages aren't part of this application. */
export const findModule = (key: ModuleKey) => moduleRegistry.find((module) => module.key === key);
