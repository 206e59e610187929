import { useEspaceModules } from "../useEspaceModules";
import { getModuleDashboard } from "./getModuleDashboard";

/** The modules whose dashboards the member may see, by name. */
export const useEspaceDashboards = () => useEspaceModules().filter(({ codeModule }) => getModuleDashboard(codeModule));
