import type { ModuleKey } from "@/core/records/moduleKeys";
import type { PublicModuleRecord } from "@/core/records/publicModules";
import type { Own } from "./own";
import type { Realtime } from "./realtime";
import { Refusal } from "./refusal";
import { collection, type Store } from "./store";

/** A module of the catalogue. */
export type StoredModule = PublicModuleRecord & { moduleId: number };
export const modules = collection<StoredModule>()("modules", "moduleId");

/** Whether a workspace has a module switched on. No record means off. */
export type ModuleActivation = { activationId: number; espaceId: number; codeModule: ModuleKey; active: boolean };
export const moduleActivations = collection<ModuleActivation>()("moduleActivations", "activationId");

export const isModuleActive = (own: Own, codeModule: ModuleKey) =>
  own(moduleActivations).find({ codeModule })?.active === true;

export const refuseMaintenance = (store: Store, codeModule: ModuleKey) => {
  if (store(modules).find({ codeModule })?.maintenance)
    throw new Refusal(503, "moduleMaintenance", "Ce module est en maintenance. Réessayez dans quelques minutes.");
};

/** Publishes a module or puts it in maintenance. Only tests call it: the staff's console is another application. */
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
