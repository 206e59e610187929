import { useContext, useMemo } from "react";
import { canonicalizeAppPath } from "@/core/navigation/appPaths";
import { useEspaceModules } from "@/workspace/modules/useEspaceModules";
import { WorkspacePagesContext } from "../pages/WorkspacePages";
import { modulePaneUrl, type SplitModuleChoice } from "./moduleChoices";

/** The modules that the workspace's menu offers. */
export const useModuleChoices = (): SplitModuleChoice[] => {
  const modules = useEspaceModules();
  const pages = useContext(WorkspacePagesContext);
  return useMemo(() => {
    const paths = pages.flatMap(({ path }) => path ?? []);
    return modules.map(({ codeModule, nomModule, pathModule, maintenance }) => {
      const pathname = canonicalizeAppPath(pathModule);
      const url = modulePaneUrl(codeModule, pathname, paths);
      return { code: codeModule, label: nomModule, pathname, url, maintenance };
    });
  }, [modules, pages]);
};
