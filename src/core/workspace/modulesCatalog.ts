import { publicClient } from "../api/publicClient";
import { read } from "../api/requestInits";
import { type ModuleRecord, parseReadableModules } from "../records/publicModules";
import { isPlainObject } from "../values/isPlainObject";

/** The modules that the platform offers, whoever is signed in. */
export const fetchModulesCatalog = async () => parseReadableModules(await publicClient.request("/modules", read));

/** The catalogue after a module was published, put in maintenance or withdrawn, as the server announces it. */
export const applyModuleAvailability = (catalog: ModuleRecord[], payload: unknown) => {
  const { codeModule, publier, maintenance } = isPlainObject(payload) ? payload : {};
  if (typeof publier !== "boolean" || typeof maintenance !== "boolean") return catalog;
  return catalog
    .filter((module) => publier || module.codeModule !== codeModule)
    .map((module) => (module.codeModule === codeModule ? { ...module, publier, maintenance } : module));
};
