import { useModules } from "@/core/workspace/contextModules";
import { sortModulesByName } from "@/routing/appHeader/sortModulesByName";
import { getModuleDashboard } from "./getModuleDashboard";

/** The modules of the workspace that have a dashboard, by name. */
export const useEspaceDashboards = () => {
  const { modulesUtilisateur } = useModules();
  return sortModulesByName(modulesUtilisateur).filter(({ codeModule }) => getModuleDashboard(codeModule));
};
