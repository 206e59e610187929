/*
 * Pure rules that turn a workspace's bootstrap into answers about its rights: how ready they are,
 * whether a module is open and whether a permission is granted.
 */
import type { EspaceBootstrap } from "../records/espace";
import type { EspacePermissionKey } from "../records/espacePermissionKeys";
import type { ModuleKey } from "../records/moduleKeys";
import type { AuthStatus } from "../session/createSession";
import type { EspaceSelectionStatus } from "./chooseEspace";

export type LoadingStatus = "loading" | "ready" | "networkError";

/** An open workspace comes with its rights, so they are as ready as the session and the selection. */
export const entitlementsStatusOf = (authStatus: AuthStatus, selectionStatus: EspaceSelectionStatus): LoadingStatus => {
  if (authStatus === "networkError") return "networkError";
  // Someone who isn't signed in also gets "loading", so callers that serve visitors have to look
  // at the session first.
  if (authStatus !== "authenticated" || selectionStatus === "loading") return "loading";
  // "ready" also covers a selection still waiting for the person's choice, so it doesn't prove
  // that a workspace is open.
  return selectionStatus === "networkError" ? "networkError" : "ready";
};

export const isModuleOpen = ({ modules }: EspaceBootstrap, codeModule: ModuleKey) =>
  modules.some((module) => module.codeModule === codeModule && module.publier && !module.maintenance && module.active);

export const isPermissionGranted = (
  { permissions }: Pick<EspaceBootstrap, "permissions">,
  permissionKey: EspacePermissionKey,
) => {
  const decision = permissions.find((known) => known.permissionKey === permissionKey);
  // A missing decision is an error, not a refusal: false here would hide a key that the loaded
  // rights don't know.
  if (!decision) throw new Error(`La décision RBAC ${permissionKey} est absente des droits chargés.`);
  return decision.granted;
};
