import type { QueryClient } from "@tanstack/react-query";
import { clearActiveEspaceId, setActiveEspaceId } from "../api/activeEspace";
import { abortEspaceRequests } from "../api/espaceClient";
import { prefetchRequest } from "../api/prefetchedRequests";
import { read } from "../api/requestInits";
import { requireEspaceId } from "../api/requireEspaceId";
import { utilisateurClient } from "../api/utilisateurClient";
import { tenantSubdomainOf } from "../navigation/hosts/tenantDomain";
import { ApiHttpError } from "../records/apiErrors";
import { type EspaceBootstrap, type EspaceMembership, parseEspaceMemberships } from "../records/espace";
import { createStore } from "../session/createStore";
import { httpErrorStatus } from "../session/httpErrorStatus";
import { toError } from "../session/toError";
import { currentLocationUrl } from "../shell/nativeBridge";
import {
  chooseEspace,
  EspaceMembershipError,
  type EspaceSelectionStatus,
  requireSelectable,
  statusOfSelected,
} from "./chooseEspace";
import { espaceBootstrapQueryKey, loadEspaceBootstrap } from "./espaceBootstrap";
import { rememberedEspace } from "./rememberedEspace";

export type EspaceSelection = {
  espaces: EspaceMembership[];
  bootstrap: EspaceBootstrap | null;
  selectionStatus: EspaceSelectionStatus;
  errorStatus: number | null;
  /** The workspace of this host can't be opened because the person isn't an active member of it. */
  isStranger: boolean;
  /** Incremented when the active workspace changes: pages use it as a key, to remount. */
  tenantGeneration: number;
};

const readTenantSubdomain = () => tenantSubdomainOf(currentLocationUrl().hostname);

/** Only these answers say that the workspace is no longer the person's; any other failure may pass. */
const isLostMembership = (error: unknown) =>
  error instanceof EspaceMembershipError || (error instanceof ApiHttpError && [403, 404].includes(error.status));

/** What the providers need on any host, beside a workspace's bootstrap. */
export const prefetchMembershipsAndCatalog = () => {
  prefetchRequest("/espaces", null);
  prefetchRequest("/modules", null);
};

/**
 * Entering a workspace moves to its own host, where the providers are mounted anew: the bootstrap just loaded is handed
 * over to them instead of being loaded twice.
 */
let handover: { utilisateurId: number; bootstrap: EspaceBootstrap; expiresAt: number } | null = null;
const handoverMs = 10_000;

const takeHandover = (utilisateurId: number) => {
  const last = handover;
  handover = null;
  return last?.utilisateurId === utilisateurId && Date.now() < last.expiresAt ? last.bootstrap : null;
};

/** The bootstrap of a membership's workspace: the one already at hand if it is that workspace's, else a new one. */
const openEspace = async ({ espaceId, sousDomaine }: EspaceMembership, atHand: EspaceBootstrap | null = null) => {
  const bootstrap = atHand?.contexte.espace.espaceId === espaceId ? atHand : await loadEspaceBootstrap(espaceId);
  if (bootstrap.contexte.espace.sousDomaine !== sousDomaine)
    throw new Error("Le sous-domaine de l’espace sélectionné est incohérent.");
  return bootstrap;
};

const leaveEspace = () => {
  abortEspaceRequests();
  clearActiveEspaceId();
};

/** The workspaces of one person, and the one that is active. */
export const createEspaceSelection = (utilisateurId: number, queryClient: QueryClient) => {
  const store = createStore<EspaceSelection>({
    espaces: [],
    bootstrap: null,
    selectionStatus: "loading",
    errorStatus: null,
    isStranger: false,
    tenantGeneration: 0,
  });
  const change = (changes: Partial<EspaceSelection>) => store.set({ ...store.get(), ...changes });

  /** Incremented by every load: only the latest one is applied. */
  let generation = 0;
  let settledStatus: EspaceSelectionStatus = "networkError";
  let runningSelection: Promise<void> | null = null;

  const settle = (selectionStatus: EspaceSelectionStatus, changes: Partial<EspaceSelection> = {}) => {
    settledStatus = selectionStatus;
    change({ ...changes, selectionStatus });
  };

  /** Makes a workspace the active one, or none. The same one again is replaced in place: its pages and requests go on. */
  const apply = (bootstrap: EspaceBootstrap | null, selectionStatus: EspaceSelectionStatus) => {
    const { bootstrap: former, tenantGeneration } = store.get();
    const espace = bootstrap?.contexte.espace;
    const isOther = espace?.espaceId !== former?.contexte.espace.espaceId;
    if (isOther) leaveEspace();
    if (espace) {
      rememberedEspace.write(utilisateurId, espace);
      setActiveEspaceId(espace.espaceId);
      queryClient.setQueryData(espaceBootstrapQueryKey(utilisateurId, espace.espaceId), bootstrap);
    } else if (readTenantSubdomain() === null) {
      rememberedEspace.forget(utilisateurId);
    }
    settle(selectionStatus, {
      bootstrap,
      errorStatus: null,
      isStranger: false,
      tenantGeneration: isOther ? tenantGeneration + 1 : tenantGeneration,
    });
  };

  const refreshEspaces = async () => {
    // A workspace that the person is choosing right now must not lose against the one remembered.
    while (runningSelection) await runningSelection;
    generation += 1;
    const ownGeneration = generation;
    const handedOver = ownGeneration === 1 ? takeHandover(utilisateurId) : null;
    try {
      const espaces = parseEspaceMemberships(await utilisateurClient.request("/espaces", read));
      if (ownGeneration !== generation) return espaces;
      change({ espaces });
      const { espace, selectionStatus } = chooseEspace(espaces, {
        tenantSubdomain: readTenantSubdomain(),
        pathname: currentLocationUrl().pathname,
        readRemembered: () => rememberedEspace.read(utilisateurId),
      });
      const bootstrap = espace && (await openEspace(espace, handedOver));
      if (ownGeneration === generation) apply(bootstrap, selectionStatus);
      return espaces;
    } catch (thrown) {
      const error = toError(thrown, "La liste des espaces a reçu une erreur invalide.");
      const errorStatus = httpErrorStatus(error);
      if (ownGeneration === generation) {
        const isStranger = error instanceof EspaceMembershipError;
        if (isLostMembership(error)) settle("networkError", { errorStatus, isStranger, bootstrap: null });
        // Closing the workspace would lose what the person is typing there.
        else settle(settledStatus, { errorStatus });
      }
      throw error;
    }
  };

  const select = async (espace: EspaceMembership) => {
    generation += 1;
    const ownGeneration = generation;
    // As long as none is open, the page on which the person chooses stays on the screen.
    if (store.get().bootstrap) change({ selectionStatus: "loading" });
    const changesHost = readTenantSubdomain() === null;
    if (changesHost) prefetchMembershipsAndCatalog();
    try {
      const bootstrap = await openEspace(espace);
      if (ownGeneration === generation) {
        apply(bootstrap, statusOfSelected(store.get().espaces));
        if (changesHost) handover = { utilisateurId, bootstrap, expiresAt: Date.now() + handoverMs };
      }
      return bootstrap.contexte;
    } catch (thrown) {
      if (ownGeneration === generation) settle(settledStatus);
      throw toError(thrown, "La sélection d’espace a reçu une erreur invalide.");
    }
  };

  return {
    get: store.get,
    subscribe: store.subscribe,
    refreshEspaces,

    selectEspace: async (espaceId: number) => {
      const espace = requireSelectable(store.get().espaces, requireEspaceId(espaceId), readTenantSubdomain());
      const selection = select(espace);
      const end: Promise<void> = selection
        .catch(() => {})
        .then(() => {
          if (runningSelection === end) runningSelection = null;
        });
      runningSelection = end;
      return selection;
    },

    retry: async () => {
      change({ selectionStatus: "loading" });
      await refreshEspaces();
    },

    /** On sign-out or unmount: loads in flight are ignored. */
    leave: () => {
      generation += 1;
      leaveEspace();
    },
  };
};
