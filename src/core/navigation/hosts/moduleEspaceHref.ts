import type { PublicModuleRecord } from "@/core/records/publicModules";
import { espacePath, isPathUnder, isSafeInternalPath, normalizeInternalLink } from "../appPaths";
import { tenantUrl } from "./tenantDomain";

type ModuleEntry = Pick<PublicModuleRecord, "codeModule" | "pathModule">;

/** The path that the catalogue gives a module, or null when it leads out of the module. */
export const modulePathOf = ({ codeModule, pathModule }: ModuleEntry) => {
  const path = isSafeInternalPath(pathModule) ? normalizeInternalLink(pathModule) : null;
  return path && isPathUnder(path, espacePath(codeModule)) ? path : null;
};

/** The address of a module on the host of a workspace. */
export const moduleEspaceHref = ({ codeModule, pathModule }: ModuleEntry, sousDomaine: string | null) => {
  if (sousDomaine === null) throw new Error(`Le module espace ${codeModule} exige une espace active.`);
  const path = modulePathOf({ codeModule, pathModule });
  if (!path) throw new Error(`Le chemin ${pathModule} du module ${codeModule} sort de son espace autorisé.`);
  return tenantUrl(sousDomaine, path);
};
