import type { EspaceRole } from "@/core/records/espace";
import { type EspacePermissionKey, espacePermissionKeys } from "@/core/records/espacePermissionKeys";

const ownerOnly = ["espace.ownership.transfer"];
/** Every member may be an employee, and asks for leave. */
const ownLeave = ["rh.read", "rh.leave.request"];
const administration = /^espace\.(?!profile\.read)/;

/** For each role, whether it holds a permission. */
const rolePermissions: Record<EspaceRole, (key: EspacePermissionKey) => boolean> = {
  proprietaire: () => true,
  admin: (key) => !ownerOnly.includes(key),
  gerant: (key) => !administration.test(key) || key === "espace.members.read" || key === "espace.modules.read",
  comptable: (key) =>
    /^(comptabilite|facturation)\./.test(key) ||
    ["ventes.read", "assets.read", "espace.profile.read", "espace.billing.read", "espace.credits.read"].includes(key) ||
    ownLeave.includes(key),
  caissier: (key) =>
    /^(ventes|crm)\.(read|create|update)$/.test(key) ||
    /^(facturation|wifi)\.(read|create)$/.test(key) ||
    ["inventaire.read", "mediatheques.catalogue.read", "espace.profile.read"].includes(key) ||
    ownLeave.includes(key),
  employe: (key) =>
    ["crm.read", "inventaire.read", "mediatheques.catalogue.read", "tasmio.read", "espace.profile.read"].includes(
      key,
    ) || ownLeave.includes(key),
};

export const isGranted = (role: EspaceRole, key: EspacePermissionKey) => rolePermissions[role](key);

export const permissionDecisions = (role: EspaceRole) =>
  espacePermissionKeys.map((permissionKey) => ({ permissionKey, granted: isGranted(role, permissionKey) }));
