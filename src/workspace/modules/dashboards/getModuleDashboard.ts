import type { ComponentType } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { moduleRegistry } from "../moduleRegistry";

const dashboards = new Map<ModuleKey, ComponentType>(
  moduleRegistry.flatMap(({ key, dashboard }) => (dashboard ? [[key, dynamic(dashboard)]] : [])),
);

/** The page that sums a module up, or null for a module without one. */
export const getModuleDashboard = (moduleKey: ModuleKey) => dashboards.get(moduleKey) ?? null;
