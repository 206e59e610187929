import { publicClient } from "../api/publicClient";
import { read } from "../api/requestInits";
import { oneOf, readBoolean, requireApiObject } from "../records/checks";
import { moduleKeys } from "../records/moduleKeys";
import { type PublicModuleRecord, parsePublicModules } from "../records/publicModules";

/** The modules that the platform offers, whoever is signed in. */
export const fetchModulesCatalog = async () => parsePublicModules(await publicClient.request("/modules", read));

/** The catalogue after a module was published, put in maintenance or withdrawn, as the server announces it. */
export const applyModuleAvailability = (catalog: PublicModuleRecord[], payload: unknown) => {
  const event = requireApiObject(payload, "module");
  const codeModule = oneOf(moduleKeys)(event, "codeModule", "module");
  const publier = readBoolean(event, "publier", "module");
  const maintenance = readBoolean(event, "maintenance", "module");
  return catalog
    .filter((module) => publier || module.codeModule !== codeModule)
    .map((module) => (module.codeModule === codeModule ? { ...module, publier, maintenance } : module));
};
