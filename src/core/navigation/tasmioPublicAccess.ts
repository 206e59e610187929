import { isPublicCvPath, isSafeInternalPath, pathOf } from "./appPaths";
import { canonicalOrigin } from "./hosts/tenantDomain";

/** Whether a page opens after the choice of a workspace: the CV pages for visitors, and a candidate’s own. */
export const isTasmioReturnPath = (path: string) =>
  isPublicCvPath(path) || /^\/espace\/tasmio\/(postuler\/\d+|candidatures)\/?$/.test(path);

/** The CV page from which a person came to choose a workspace, out of an address that anybody can write. */
export const tasmioReturnPath = (path: string | null) => {
  if (path === null) return null;
  const target = isSafeInternalPath(path) ? new URL(path, canonicalOrigin()) : null;
  if (!target || !isTasmioReturnPath(target.pathname)) throw new Error("Le chemin de retour TASMIO est invalide.");
  return pathOf(target);
};

/** The choice of a workspace, which then leads back to the CV page. */
export const tasmioWorkspaceChoicePath = (returnPath: string | null) => {
  const checked = tasmioReturnPath(returnPath);
  if (checked === null) throw new Error("Le chemin de retour TASMIO est obligatoire.");
  return `/comptes/espaces?redirect=${encodeURIComponent(checked)}`;
};

/** Whether an address leads on to a document that a visitor has written on this device. */
export const leadsToDraft = (path: string | null) => path?.includes("local-") ?? false;

/** Sign-in, which then leads to the choice of a workspace. */
export const tasmioSignInPath = (returnPath: string | null) =>
  `/connexion?redirect=${encodeURIComponent(tasmioWorkspaceChoicePath(returnPath))}`;
