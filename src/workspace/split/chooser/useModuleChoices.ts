/*
 * Joins the user's modules with the list of workspace pages to give the menu and the choosers the
 * same entries, computed again only when either changes.
 */
import { useContext, useMemo } from "react";
import { modulePathOf } from "@/core/navigation/hosts/moduleEspaceHref";
import { useEspaceModules } from "@/workspace/modules/useEspaceModules";
import { WorkspacePagesContext } from "../pages/WorkspacePages";
import { modulePaneUrl, type SplitModuleChoice } from "./moduleChoices";

/** The modules that the workspace's menu offers: none whose path leads out of it. */
export const useModuleChoices = (): SplitModuleChoice[] => {
  const modules = useEspaceModules();
  const pages = useContext(WorkspacePagesContext);
  return useMemo(() => {
    const paths = pages.flatMap(({ path }) => path ?? []);
    // A module without a workspace path is left out. One with a path but no page to show stays in
    // the list with a null `url`.
    return modules.flatMap(({ codeModule, nomModule, pathModule, maintenance }) => {
      const pathname = modulePathOf({ codeModule, pathModule });
      if (!pathname) return [];
      const url = modulePaneUrl(codeModule, pathname, paths);
      return { code: codeModule, label: nomModule, pathname, url, maintenance };
    });
  }, [modules, pages]);
};
