import { useMay } from "@/core/workspace/useMay";
import { useEspaceModules } from "../useEspaceModules";
import { getModuleDashboard, hasFigures } from "./getModuleDashboard";

/** The modules whose dashboards have something to show to the member, by name. */
export const useEspaceDashboards = () => {
  const may = useMay();
  return useEspaceModules().filter(({ codeModule }) => getModuleDashboard(codeModule) && hasFigures(codeModule, may));
};
