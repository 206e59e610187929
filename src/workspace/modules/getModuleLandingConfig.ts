/*
 * Keeps one promise per module in a shared map, so that renders which suspend and start again hand
 * `use` the same promise.
 */
import { use } from "react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { ModuleLandingConfig } from "./landing/ModuleLandingConfig";
import { findModule } from "./moduleRegistry";

const landings = new Map<ModuleKey, Promise<ModuleLandingConfig>>();

const loadLanding = (moduleKey: ModuleKey) => {
  const module = findModule(moduleKey);
  if (!module) throw new Error(`Module is not published: ${moduleKey}`);
  const landing = module.landing().then((loaded) => loaded.default);
  // A failed load leaves the map, so a later render loads again instead of meeting the old
  // rejection.
  landing.catch(() => landings.delete(moduleKey));
  landings.set(moduleKey, landing);
  return landing;
};

/** A module’s landing content. For components only: it suspends until the content is loaded. */
export const getModuleLandingConfig = (moduleKey: ModuleKey) => use(landings.get(moduleKey) ?? loadLanding(moduleKey));
