/*
 * Prepares the modules a pane can offer: sorts those of the user, brings each path to its
 * canonical form, and derives the URL to open from the module's code, that path and the paths of
 * the workspace's pages.
 */
import { useContext, useMemo } from "react";
import { canonicalizeAppPath } from "@/core/navigation/appPaths";
import { useModules } from "@/core/workspace/contextModules";
import { sortModulesByName } from "@/routing/appHeader/sortModulesByName";
import { modulePaneUrl, type SplitModuleChoice } from "./moduleChoices";
import { WorkspacePagesContext } from "./WorkspacePages";

/** The modules of the workspace, in the order of its menu. */
export const useModuleChoices = (): SplitModuleChoice[] => {
  const { modulesUtilisateur } = useModules();
  const pages = useContext(WorkspacePagesContext);
  return useMemo(() => {
    // Pages without a path vanish here, since `flatMap` flattens the empty array away.
    const paths = pages.flatMap(({ path }) => path ?? []);
    return sortModulesByName(modulesUtilisateur).map(({ codeModule, nomModule, pathModule, maintenance }) => {
      const pathname = canonicalizeAppPath(pathModule);
      const url = modulePaneUrl(codeModule, pathname, paths);
      return { code: codeModule, label: nomModule, pathname, url, maintenance };
    });
  }, [modulesUtilisateur, pages]);
};
