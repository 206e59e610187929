/*
 * Gives a module's logo address, or the default where no declaration or logo is found.
 */
import type { ModuleKey } from "@/core/records/moduleKeys";
import defaultModuleLogo from "./defaultModuleLogo.svg?no-inline";
import { findModule } from "./moduleRegistry";

export { defaultModuleLogo };

export const getModuleLogoSrc = (key: ModuleKey) => findModule(key)?.logo ?? defaultModuleLogo;
