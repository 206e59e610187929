import type { ComponentType } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { moduleRegistry } from "../moduleRegistry";

const dashboards = new Map<ModuleKey, ComponentType>(
  moduleRegistry.flatMap(({ key, dashboard }) => (dashboard ? [[key, dynamic(dashboard)]] : [])),
);

/** Where each figure has a permission of its own, the dashboard is empty for whoever holds none of them. */
const figurePermissions: Partial<Record<ModuleKey, EspacePermissionKey[]>> = {
  rh: ["rh.recruitment.read", "rh.applications.read", "rh.employees.read"],
};

/** Whether a module’s dashboard has any figure for the member; `may` is that of `useMay`. */
export const hasFigures = (moduleKey: ModuleKey, may: (permissionKey: EspacePermissionKey) => boolean) =>
  figurePermissions[moduleKey]?.some(may) ?? true;

/** The page that sums a module up, or null for a module without one. */
export const getModuleDashboard = (moduleKey: ModuleKey) => dashboards.get(moduleKey) ?? null;
