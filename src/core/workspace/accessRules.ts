/*
 * Declares, as plain data, what the pages under each listed path prefix demand: a system role, a
 * workspace permission, a module, or no more than a session. The entries are written in a short
 * form that leaves out what isn't demanded, and a helper turns each into the full form, where that
 * is an explicit null. The table is built once, when the module loads. Nothing here matches a path
 * or refuses anybody; that is up to the code that reads the table.
 */
import type { SystemRole } from "../records/account";
import type { EspacePermissionKey } from "../records/espacePermissionKeys";
import type { ModuleKey } from "../records/moduleKeys";

/** What a page requires beyond a session; null requires nothing. */
export type AccessRequirements = {
  /**
   * Null where the person's role in the system plays no part; a single rule below sets it.
   */
  systemRole: SystemRole | null;
  /**
   * Independent of the module: "/espace/invitations" demands a permission without a module, and
   * "/espace/ocr" a module without a permission.
   */
  espacePermission: EspacePermissionKey | null;
  /**
   * The key is wrapped in an object, unlike the permission, so a reader has to rule out null
   * before taking `codeModule`.
   */
  moduleAccess: { codeModule: ModuleKey } | null;
};
/**
 * A rule doesn't know its own rank: that lies only in its place in the table, so moving an entry
 * can change which rule decides.
 */
export type AccessRule = AccessRequirements & { prefix: string };

/**
 * The short form. Its names differ from those of the full one: `permission` becomes
 * `espacePermission`, and `module` becomes `moduleAccess.codeModule`.
 */
type Requirements = { systemRole?: SystemRole; permission?: EspacePermissionKey; module?: ModuleKey };

/**
 * With `{ module: "ocr" }` the result has null for the role and the permission, and `{ codeModule:
 * "ocr" }` for the module. A prefix given alone, such as "/notifications", falls back to the empty
 * object and yields three nulls, so a session is enough there.
 */
const rule = (prefix: string, { systemRole, permission, module }: Requirements = {}): AccessRule => ({
  prefix,
  systemRole: systemRole ?? null,
  espacePermission: permission ?? null,
  moduleAccess: module ? { codeModule: module } : null,
});

/**
 * The pages for which one must be signed in. The first rule that covers a path decides, so the longer prefix comes first;
 * `:id` stands for any number. A page on which one can only write asks for the right to write.
 */
export const accessRules: readonly AccessRule[] = [
  rule("/espace/mediatheques/catalogue-prive"),
  rule("/comptes/dashboard/ia_tasmio", { systemRole: "systemAdmin" }),
  rule("/comptes/wireguard", { permission: "wifi.read", module: "wifi" }),

  rule("/espace/dashboard/rh", { permission: "rh.read", module: "rh" }),
  rule("/espace/dashboard/comptabilite", { permission: "comptabilite.read", module: "comptabilite" }),
  rule("/espace/dashboard/facturation", { permission: "facturation.read", module: "facturation" }),
  rule("/espace/dashboard/inventaire", { permission: "inventaire.read", module: "inventaire" }),
  rule("/espace/dashboard/marketing", { permission: "marketing.read", module: "marketing" }),
  rule("/espace/dashboard/assets", { permission: "assets.read", module: "assets" }),
  rule("/espace/dashboard/ventes", { permission: "ventes.read", module: "ventes" }),
  rule("/espace/dashboard/crm", { permission: "crm.read", module: "crm" }),
  rule("/espace/dashboard/tasmio", { module: "tasmio" }),
  rule("/espace/dashboard/mediatheques", { module: "mediatheques" }),

  rule("/espace/comptabilite/settings", { permission: "comptabilite.settings.manage", module: "comptabilite" }),
  rule("/espace/comptabilite", { permission: "comptabilite.read", module: "comptabilite" }),
  rule("/espace/facturation/nouveau", { permission: "facturation.create", module: "facturation" }),
  rule("/espace/facturation", { permission: "facturation.read", module: "facturation" }),
  rule("/espace/inventaire/receptions", { permission: "inventaire.create", module: "inventaire" }),
  rule("/espace/inventaire/transferts", { permission: "inventaire.create", module: "inventaire" }),
  rule("/espace/inventaire/import", { permission: "inventaire.create", module: "inventaire" }),
  rule("/espace/inventaire", { permission: "inventaire.read", module: "inventaire" }),
  rule("/espace/marketing", { permission: "marketing.read", module: "marketing" }),
  rule("/espace/assets", { permission: "assets.read", module: "assets" }),
  rule("/espace/ventes/nouveau", { permission: "ventes.create", module: "ventes" }),
  rule("/espace/ventes", { permission: "ventes.read", module: "ventes" }),
  rule("/espace/wifi/sites/:id/devices/new", { permission: "wifi.settings.manage", module: "wifi" }),
  rule("/espace/wifi/sites/:id/portal/editor", { permission: "wifi.settings.manage", module: "wifi" }),
  rule("/espace/wifi", { permission: "wifi.read", module: "wifi" }),
  rule("/espace/rh/offres/nouvelle", { permission: "rh.recruitment.manage", module: "rh" }),
  rule("/espace/rh/offres", { permission: "rh.recruitment.read", module: "rh" }),
  rule("/espace/rh/candidatures", { permission: "rh.applications.read", module: "rh" }),
  rule("/espace/rh/employes/nouveau", { permission: "rh.employees.manage", module: "rh" }),
  rule("/espace/rh/employes", { permission: "rh.employees.read", module: "rh" }),
  rule("/espace/rh/paie", { permission: "rh.payroll.read", module: "rh" }),
  rule("/espace/rh/contrats", { permission: "rh.payroll.read", module: "rh" }),
  rule("/espace/rh/evaluations", { permission: "rh.evaluations.read", module: "rh" }),
  rule("/espace/rh", { permission: "rh.read", module: "rh" }),
  rule("/espace/crm", { permission: "crm.read", module: "crm" }),
  rule("/espace/mediatheques", { module: "mediatheques" }),
  rule("/espace/marketplaces", { module: "marketplaces" }),
  rule("/espace/messages"),
  rule("/espace/tasmio", { module: "tasmio" }),
  rule("/espace/ocr", { module: "ocr" }),
  rule("/espace/invitations", { permission: "espace.invitations.read" }),
  rule("/espace"),

  rule("/notifications"),
  rule("/comptes"),
];
