import type { ModuleGroup, ModuleRecord } from "@/core/records/publicModules";
import { sortModulesByName } from "@/core/workspace/sortModulesByName";

/** In the order of the launcher. */
const groupLabels: Record<ModuleGroup, string> = {
  commerce: "Commerce",
  finances: "Finances",
  operations: "Opérations",
  productivite: "Productivité",
  communications: "Communication",
  infrastructures: "Infrastructures",
};

/** The platform's applications by what they are for, without the groups that have none. */
export const launcherGroups = <Module extends ModuleRecord>(modules: readonly Module[]) =>
  Object.entries(groupLabels)
    .map(([key, label]) => ({
      key,
      label,
      modules: sortModulesByName(modules.filter(({ groupeModule }) => groupeModule === key)),
    }))
    .filter((group) => group.modules.length > 0);
