import { isPublicCvPath, isSafeInternalPath, pathOf } from "@/core/navigation/appPaths";
import { canonicalOrigin } from "@/core/navigation/tenantDomain";

/** The CV page from which a visitor came to choose a workspace, out of an address that anybody can write. */
export const tasmioReturnPath = (path: string | null) => {
  if (path === null) return null;
  const target = isSafeInternalPath(path) ? new URL(path, canonicalOrigin()) : null;
  if (!target || !isPublicCvPath(target.pathname)) throw new Error("Le chemin de retour TASMIO est invalide.");
  return pathOf(target);
};
