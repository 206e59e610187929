import type { EspaceRole } from "@/core/records/espace";
import { type EspacePermissionKey, espacePermissionKeys } from "@/core/records/espacePermissionKeys";

const ownerOnly: EspacePermissionKey[] = ["espace.ownership.transfer"];
/** CVs and the media library are open to every member; in human resources all of them ask for their own leave. */
const openToAll: EspacePermissionKey[] = [
  "espace.profile.read",
  "tasmio.read",
  "mediatheques.catalogue.read",
  "rh.read",
  "rh.leave.request",
];
const isOneOf = (key: EspacePermissionKey, ...keys: EspacePermissionKey[]) => keys.includes(key);
const administration = /^espace\.(?!profile\.read)/;

/** For each role, whether it holds a permission beyond those. */
const rolePermissions: Record<EspaceRole, (key: EspacePermissionKey) => boolean> = {
  proprietaire: () => true,
  admin: (key) => !ownerOnly.includes(key),
  gerant: (key) => !administration.test(key) || key === "espace.members.read" || key === "espace.modules.read",
  comptable: (key) =>
    /^(comptabilite|facturation)\./.test(key) ||
    isOneOf(key, "ventes.read", "assets.read", "espace.billing.read", "espace.credits.read"),
  caissier: (key) =>
    /^(ventes|crm)\.(read|create|update)$/.test(key) ||
    /^(facturation|wifi)\.(read|create)$/.test(key) ||
    isOneOf(key, "inventaire.read", "tasmio.prestations.manage"),
  employe: (key) => isOneOf(key, "crm.read", "inventaire.read"),
};

export const isGranted = (role: EspaceRole, key: EspacePermissionKey) =>
  openToAll.includes(key) || rolePermissions[role](key);

export const permissionDecisions = (role: EspaceRole) =>
  espacePermissionKeys.map((permissionKey) => ({ permissionKey, granted: isGranted(role, permissionKey) }));
