import type { ModuleKey } from "@/core/records/moduleKeys";
import { collection, type Store } from "./store";

/** A module that a workspace has switched on, or had switched on before. */
export type ModuleActivation = { activationId: number; espaceId: number; codeModule: ModuleKey; active: boolean };
export const moduleActivations = collection<ModuleActivation>()("moduleActivations", "activationId");

export const isModuleActive = (store: Store, espaceId: number, codeModule: ModuleKey) =>
  store(moduleActivations).find({ espaceId, codeModule })?.active === true;
