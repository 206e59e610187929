import type { EspacePermissionDecision } from "@/core/records/espace";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";

export const isPermissionGranted = (permissions: EspacePermissionDecision[], permissionKey: EspacePermissionKey) => {
  const decision = permissions.find((known) => known.permissionKey === permissionKey);
  if (!decision) throw new Error(`La permission ${permissionKey} est absente du contrat.`);
  return decision.granted;
};
