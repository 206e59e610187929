/*
 * Builds a module's address on the host of a workspace, and throws when there is no workspace or
 * when the path lies outside the module's own.
 */
import type { PublicModuleRecord } from "@/core/records/publicModules";
import { canonicalizeAppPath, espacePath, isPathUnder } from "./appPaths";
import { tenantUrl } from "./tenantDomain";

/** The address of a module on the host of a workspace. */
export const moduleEspaceHref = (
  { codeModule, pathModule }: Pick<PublicModuleRecord, "codeModule" | "pathModule">,
  sousDomaine: string | null,
) => {
  if (sousDomaine === null) throw new Error(`Le module espace ${codeModule} exige une espace active.`);
  const path = canonicalizeAppPath(pathModule);
  // Compared in canonical form, the one that goes into the address: `/crm` has become
  // `/espace/crm` by now.
  if (!isPathUnder(path, espacePath(codeModule))) {
    throw new Error(`Le chemin ${pathModule} du module ${codeModule} sort de son espace autorisé.`);
  }
  return tenantUrl(sousDomaine, path);
};
