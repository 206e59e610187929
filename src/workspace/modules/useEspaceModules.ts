import { useMemo } from "react";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useModules } from "@/core/workspace/contextModules";
import { sortModulesByName } from "@/core/workspace/sortModulesByName";
import { hasReadPermission } from "./guards/moduleAccess";

/** The modules of the workspace that the member's role gives access to, by name. */
export const useEspaceModules = () => {
  const { modulesUtilisateur } = useModules();
  const entitlements = useEntitlements();
  return useMemo(
    () => sortModulesByName(modulesUtilisateur.filter(({ codeModule }) => hasReadPermission(codeModule, entitlements))),
    [modulesUtilisateur, entitlements],
  );
};
