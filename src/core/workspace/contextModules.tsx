/*
 * Joins the module catalogue with the rights of the active workspace and shares the result through
 * a React context. The catalogue and the rights each come from their own hook; here every
 * catalogue entry gets an `enabled` flag and the separate load states are merged into one
 * `status`. Window events, a socket message and a reconnection start new loads, whose results come
 * back through those hooks and rebuild the shared value. Components read it with `useModules`,
 * which needs `ModulesProvider` above them.
 */
import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
} from "react";
import { useSocketContext } from "../realtime/contextSocket";
import { useReconnection } from "../realtime/useReconnection";
import { useSocketEvent } from "../realtime/useSocketEvent";
import type { ModuleKey } from "../records/moduleKeys";
import type { ModuleRecord } from "../records/publicModules";
import { useAuth } from "../session/contextAuthentification";
import type { AuthStatus } from "../session/createSession";
import { isPlainObject } from "../values/isPlainObject";
import { useEntitlements } from "./contextEntitlements";
import { useEspaceActive } from "./contextEspaceActive";
import type { LoadingStatus } from "./entitlementRules";
import { useModulesCatalog } from "./useModulesCatalog";

/** A module of the platform; `enabled` when the active workspace has switched it on. */
export type CatalogModule = ModuleRecord & { enabled: boolean };

export type ModulesContextValue = {
  modules: CatalogModule[];
  catalogModules: CatalogModule[];
  modulesUtilisateur: CatalogModule[];
  loading: boolean;
  status: LoadingStatus;
  refreshModules: () => Promise<void>;
  hasModule: (codeModule: ModuleKey) => boolean;
  getModule: (codeModule: ModuleKey) => CatalogModule | null;
};

export const ModulesContext = createContext<ModulesContextValue | null>(null);

const refreshingEvents = ["app:sync", "modules:changed"];

const combineStatuses = (
  authStatus: AuthStatus,
  catalogStatus: LoadingStatus,
  entitlementsStatus: LoadingStatus,
): LoadingStatus => {
  // The rights count only for a signed-in person: `entitlementsStatusOf` answers "loading" for any
  // other session that hasn't failed, which would keep a visitor's catalogue loading without end.
  const statuses = authStatus === "authenticated" ? [catalogStatus, entitlementsStatus] : [catalogStatus];
  // A failure outranks a load under way: a catalogue still "loading" beside rights in
  // "networkError" gives "networkError".
  if (authStatus === "networkError" || statuses.includes("networkError")) return "networkError";
  return authStatus === "checking" || statuses.includes("loading") ? "loading" : "ready";
};

/** The platform's modules, and which of them the active workspace uses. */
export const ModulesProvider = ({ children }: PropsWithChildren) => {
  const { authStatus } = useAuth();
  const { contexte } = useEspaceActive();
  const { socket } = useSocketContext();
  const { modules: accesses, entitlementsStatus, hasModule: isEntitled, refreshEntitlements } = useEntitlements();
  const { catalog, catalogStatus, reloadCatalog } = useModulesCatalog();

  const refreshModules = useCallback(async () => {
    // The rights wait for the catalogue. If the catalogue fails, they aren't asked for and the
    // rejection reaches the caller.
    await reloadCatalog();
    if (authStatus === "authenticated") await refreshEntitlements();
  }, [authStatus, reloadCatalog, refreshEntitlements]);

  // Fire and forget: failures are logged where the data is loaded.
  const onRefreshingEvent = useEffectEvent(() => void refreshModules().catch(() => {}));
  // The listeners are attached once per mount. The effect event calls the latest `refreshModules`,
  // so a sign-in after mounting is taken into account despite the empty dependency list.
  useEffect(() => {
    const listener = () => onRefreshingEvent();
    for (const event of refreshingEvents) window.addEventListener(event, listener);
    return () => {
      for (const event of refreshingEvents) window.removeEventListener(event, listener);
    };
  }, []);
  // The rights come with the workspace, which is read again too.
  useReconnection(socket, () => void reloadCatalog().catch(() => {}));
  useSocketEvent(socket, "module:activationChanged", (payload) => {
    // The comparison is strict, so an `espaceId` sent as text doesn't match. Without an open
    // workspace, a payload lacking the id would match as undefined on both sides, hence the
    // separate test of `contexte` below.
    const isOurs = isPlainObject(payload) && payload.espaceId === contexte?.espace.espaceId;
    if (contexte && isOurs) refreshEntitlements().catch(() => {});
  });

  const status = combineStatuses(authStatus, catalogStatus, entitlementsStatus);
  const value = useMemo((): ModulesContextValue => {
    // A module that has no access entry counts as switched off, the same as one whose entry is
    // inactive.
    const isEnabled = ({ codeModule }: ModuleRecord) =>
      accesses.some((access) => access.codeModule === codeModule && access.active);
    const modules = catalog.map((module) => ({ ...module, enabled: isEnabled(module) }));
    const getModule = (codeModule: ModuleKey) => modules.find((module) => module.codeModule === codeModule) ?? null;
    return {
      modules,
      catalogModules: modules,
      modulesUtilisateur: modules.filter(({ enabled }) => enabled),
      loading: status === "loading",
      status,
      refreshModules,
      getModule,
      // Stricter than `enabled`, which looks only at the access entry: the module must also be in
      // the catalogue, published and out of maintenance. A code missing from the catalogue, as
      // before it has loaded, gives false.
      hasModule: (codeModule) => {
        const module = getModule(codeModule);
        return module?.publier === true && !module.maintenance && isEntitled(codeModule);
      },
    };
  }, [accesses, catalog, isEntitled, refreshModules, status]);
  return <ModulesContext value={value}>{children}</ModulesContext>;
};

export const useModules = () => {
  const value = useContext(ModulesContext);
  if (!value) throw new Error("useModules doit être utilisé dans ModulesProvider.");
  return value;
};
