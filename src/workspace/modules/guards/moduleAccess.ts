import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { EspaceRights } from "@/core/workspace/createAccessControl";

/** The modules that also ask for a permission; the others are open to all members of a workspace that uses them. */
const moduleReadPermissions: Partial<Record<ModuleKey, EspacePermissionKey>> = {
  assets: "assets.read",
  comptabilite: "comptabilite.read",
  rh: "rh.read",
  crm: "crm.read",
  facturation: "facturation.read",
  inventaire: "inventaire.read",
  marketing: "marketing.read",
  ventes: "ventes.read",
  wifi: "wifi.read",
};

/** Whether the role of a member gives access to a module, be it open or not. */
export const hasReadPermission = (
  moduleKey: ModuleKey,
  { hasEspacePermission }: Pick<EspaceRights, "hasEspacePermission">,
) => {
  const permission = moduleReadPermissions[moduleKey];
  return permission === undefined || hasEspacePermission(permission);
};

/** Whether a member may open the pages of a module. */
export const mayReadModule = (moduleKey: ModuleKey, rights: EspaceRights) =>
  rights.hasModule(moduleKey) && hasReadPermission(moduleKey, rights);

type ModuleChecks = {
  /** The loading statuses of the catalogue and of the workspace. */
  statuses: string[];
  isPublished: boolean;
  isInMaintenance: boolean;
  /** Whether the workspace uses it. */
  isActive: boolean;
  /** Whether the member’s role opens it. */
  mayRead: boolean;
};

export type ModuleAccess =
  "maintenance" | "notPublished" | "networkError" | "loading" | "inactive" | "refused" | "granted";

export const decideModuleAccess = ({
  statuses,
  isPublished,
  isInMaintenance,
  isActive,
  mayRead,
}: ModuleChecks): ModuleAccess => {
  if (isInMaintenance) return "maintenance";
  if (!isPublished) return "notPublished";
  if (statuses.includes("networkError")) return "networkError";
  if (statuses.includes("loading")) return "loading";
  if (!isActive) return "inactive";
  return mayRead ? "granted" : "refused";
};
