import { isPublicCvPath, isSafeInternalPath, pathOf } from "./appPaths";
import { canonicalOrigin } from "./hosts/tenantDomain";

/** Whether a page opens after the choice of a workspace: the CV pages for visitors, a candidate’s own, and the plans. */
export const isTasmioReturnPath = (path: string) =>
  isPublicCvPath(path) || /^\/(espace\/tasmio\/(postuler\/\d+|candidatures)|tarification)\/?$/.test(path);

/** The page from which a person came to choose a workspace, out of an address that anybody can write. */
export const tasmioReturnPath = (path: string | null) => {
  if (path === null) return null;
  const target = isSafeInternalPath(path) ? new URL(path, canonicalOrigin()) : null;
  if (!target || !isTasmioReturnPath(target.pathname)) throw new Error("Le chemin de retour TASMIO est invalide.");
  return pathOf(target);
};

/** The choice of a workspace, which then leads back to the page. */
export const tasmioWorkspaceChoicePath = (returnPath: string | null) => {
  const checked = tasmioReturnPath(returnPath);
  if (checked === null) throw new Error("Le chemin de retour TASMIO est obligatoire.");
  return `/comptes/espaces?redirect=${encodeURIComponent(checked)}`;
};

/** What a person signs in or chooses a workspace for: a document written on this device, a job offer, a plan, or nothing yet. */
export const purposeOf = (path: string | null) => {
  if (path && /local-|tasmio[^a-z]+documents/.test(path)) return "document";
  if (path?.includes("postuler")) return "offer";
  return path?.includes("tarification") ? "plan" : null;
};

/** Sign-in, which then leads to the choice of a workspace. */
export const tasmioSignInPath = (returnPath: string | null) =>
  `/connexion?redirect=${encodeURIComponent(tasmioWorkspaceChoicePath(returnPath))}`;
