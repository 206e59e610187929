/*
 * Loads the modules and permissions of the active workspace and answers questions about them. The
 * session gives the user id, and the active-workspace context gives the workspace id and the
 * bootstrap that it already holds; a query keyed by both ids keeps the data. Status and data
 * together make the context value, whose two questions answer false until both are there.
 */
import { skipToken, useQuery } from "@tanstack/react-query";
import { createContext, type PropsWithChildren, useCallback, useContext, useEffect, useMemo } from "react";
import type { EspaceModuleAccess, EspacePermissionDecision } from "../records/espace";
import type { EspacePermissionKey } from "../records/espacePermissionKeys";
import type { ModuleKey } from "../records/moduleKeys";
import { useAuth } from "../session/contextAuthentification";
import { useEspaceActive } from "./contextEspaceActive";
import { entitlementsStatusOf, isModuleOpen, isPermissionGranted, type LoadingStatus } from "./entitlementRules";
import { espaceBootstrapQueryKey, loadEspaceBootstrap } from "./espaceBootstrap";

export type EntitlementsContextValue = {
  modules: EspaceModuleAccess[];
  espacePermissions: EspacePermissionDecision[];
  entitlementsStatus: LoadingStatus;
  hasModule: (codeModule: ModuleKey) => boolean;
  hasEspacePermission: (permissionKey: EspacePermissionKey) => boolean;
  refreshEntitlements: () => Promise<void>;
  retry: () => Promise<void>;
};

export const EntitlementsContext = createContext<EntitlementsContextValue | null>(null);

/**
 * Stands in for the real key while the person or the workspace is unknown; without a workspace the
 * query function is `skipToken`, so nothing is loaded.
 */
const noBootstrapQueryKey = ["utilisateur", "absent", "espace", "absente", "bootstrap"];

/** What the person may use in the active workspace: its modules and their permissions. */
export const EntitlementsProvider = ({ children }: PropsWithChildren) => {
  const { authStatus, utilisateur } = useAuth();
  const { contexte, bootstrap: selectedBootstrap, selectionStatus } = useEspaceActive();
  const utilisateurId = utilisateur?.utilisateurId;
  const espaceId = contexte?.espace.espaceId;

  // The bootstrap that came with the selection seeds the cache entry and counts as fresh for 30
  // seconds, which spares a second load right after the choice. It doesn't replace data that the
  // entry already holds.
  const { data, error, refetch } = useQuery({
    queryKey: utilisateurId && espaceId ? espaceBootstrapQueryKey(utilisateurId, espaceId) : noBootstrapQueryKey,
    queryFn: espaceId ? () => loadEspaceBootstrap(espaceId) : skipToken,
    initialData: selectedBootstrap ?? undefined,
    staleTime: 30_000,
  });
  useEffect(() => {
    if (error) console.error("[entitlements] Les droits n’ont pas pu être chargés.", error);
  }, [error]);

  // Rejects without a session and does nothing without a workspace. A failed load reaches the
  // caller only because of `throwOnError`: by default `refetch` resolves even then, with the error
  // in its result.
  const refreshEntitlements = useCallback(async () => {
    if (!utilisateurId) throw new Error("Le chargement des droits requiert une session authentifiée.");
    if (espaceId) await refetch({ throwOnError: true });
  }, [utilisateurId, espaceId, refetch]);

  const entitlementsStatus = entitlementsStatusOf(authStatus, selectionStatus);
  const value = useMemo((): EntitlementsContextValue => {
    // The lists below are filled as soon as there is data, but the questions also wait for the
    // status "ready". So `modules` can hold an entry for which `hasModule` still answers false.
    const usable = entitlementsStatus === "ready" && data ? data : null;
    return {
      modules: data?.modules ?? [],
      espacePermissions: data?.permissions ?? [],
      entitlementsStatus,
      hasModule: (codeModule) => usable !== null && isModuleOpen(usable, codeModule),
      hasEspacePermission: (permissionKey) => usable !== null && isPermissionGranted(usable, permissionKey),
      refreshEntitlements,
      retry: refreshEntitlements,
    };
  }, [data, entitlementsStatus, refreshEntitlements]);
  return <EntitlementsContext value={value}>{children}</EntitlementsContext>;
};

export const useEntitlements = () => {
  const value = useContext(EntitlementsContext);
  if (!value) throw new Error("useEntitlements doit être utilisé dans EntitlementsProvider.");
  return value;
};
