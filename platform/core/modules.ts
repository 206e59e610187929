import type { ModuleKey } from "@/core/records/moduleKeys";
import type { PublicModuleRecord } from "@/core/records/publicModules";
import type { Realtime } from "./realtime";
import { Refusal } from "./refusal";
import { collection, type Store } from "./store";

/** A module as the platform offers it to everybody. */
export type StoredModule = PublicModuleRecord & { moduleId: number };
export const modules = collection<StoredModule>()("modules", "moduleId");

/** A module that a workspace has switched on, or had switched on before. */
export type ModuleActivation = { activationId: number; espaceId: number; codeModule: ModuleKey; active: boolean };
export const moduleActivations = collection<ModuleActivation>()("moduleActivations", "activationId");

export const isModuleActive = (store: Store, espaceId: number, codeModule: ModuleKey) =>
  store(moduleActivations).find({ espaceId, codeModule })?.active === true;

export const refuseMaintenance = (store: Store, codeModule: ModuleKey) => {
  if (store(modules).find({ codeModule })?.maintenance)
    throw new Refusal(503, "moduleMaintenance", "Ce module est en maintenance. Réessayez dans quelques minutes.");
};

/** What the platform's staff do elsewhere, and tests here: publish a module, or close it for maintenance. */
export const setModuleAvailability = (
  { store, realtime }: { store: Store; realtime: Realtime },
  codeModule: ModuleKey,
  changes: Partial<Pick<StoredModule, "publier" | "maintenance">>,
) => {
  const module = store(modules).find({ codeModule });
  if (!module) throw new Error(`No module ${codeModule}`);
  const { publier, maintenance } = store(modules).change(module.moduleId, changes);
  realtime.toEveryone("module:availabilityChanged", { codeModule, publier, maintenance });
};
