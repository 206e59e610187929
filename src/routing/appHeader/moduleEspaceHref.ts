/*
 * Turns a module's stored path into an address on the workspace's own host. It throws instead of
 * returning an address when there is no active workspace or when the path leaves the module's
 * space.
 */
import { canonicalizeAppPath, espacePath, isPathUnder } from "@/core/navigation/appPaths";
import { tenantUrl } from "@/core/navigation/tenantDomain";
import type { PublicModuleRecord } from "@/core/records/publicModules";

/** The address of a module on the host of a workspace. */
export const moduleEspaceHref = (
  { codeModule, pathModule }: Pick<PublicModuleRecord, "codeModule" | "pathModule">,
  sousDomaine: string | null,
) => {
  if (sousDomaine === null) throw new Error(`Le module espace ${codeModule} exige une espace active.`);
  // The canonical path is both the one checked and the one returned.
  const path = canonicalizeAppPath(pathModule);
  if (!isPathUnder(path, espacePath(codeModule))) {
    throw new Error(`Le chemin ${pathModule} du module ${codeModule} sort de son espace autorisé.`);
  }
  return tenantUrl(sousDomaine, path);
};
