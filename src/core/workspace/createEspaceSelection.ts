import type { QueryClient } from "@tanstack/react-query";
import { clearActiveEspaceId, setActiveEspaceId } from "../api/activeEspace";
import { abortEspaceRequests } from "../api/espaceClient";
import { read } from "../api/requestInits";
import { requireEspaceId } from "../api/requireEspaceId";
import { utilisateurClient } from "../api/utilisateurClient";
import { tenantSubdomainOf } from "../navigation/tenantDomain";
import { ApiHttpError, ApiNetworkError, ApiProtocolError } from "../records/apiErrors";
import { type EspaceBootstrap, type EspaceMembership, parseEspaceMemberships } from "../records/espace";
import { createStore } from "../session/createStore";
import { httpErrorStatus } from "../session/httpErrorStatus";
import { toError } from "../session/toError";
import { currentLocationUrl } from "../shell/nativeBridge";
import { chooseEspace, type EspaceSelectionStatus, requireSelectable, statusOfSelected } from "./chooseEspace";
import { espaceBootstrapQueryKey, loadEspaceBootstrap } from "./espaceBootstrap";
import { rememberedEspace } from "./rememberedEspace";

export type EspaceSelection = {
  espaces: EspaceMembership[];
  bootstrap: EspaceBootstrap | null;
  selectionStatus: EspaceSelectionStatus;
  errorStatus: number | null;
  /** Rises when another workspace becomes the active one, or none: what pages show of the former starts afresh. */
  tenantGeneration: number;
};

const readTenantSubdomain = () => tenantSubdomainOf(currentLocationUrl().hostname);

/** Whether a failure says something about the platform only, and nothing about the person's workspaces. */
const isOutage = (error: unknown) =>
  error instanceof ApiNetworkError ||
  error instanceof ApiProtocolError ||
  (error instanceof ApiHttpError && (error.status >= 500 || error.code === "rateLimitExceeded"));

/** Loads the workspace that a membership, and with it the address, names. */
const openEspace = async ({ espaceId, sousDomaine }: EspaceMembership) => {
  const bootstrap = await loadEspaceBootstrap(espaceId);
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
    tenantGeneration: 0,
  });
  const change = (changes: Partial<EspaceSelection>) => store.set({ ...store.get(), ...changes });

  /** Rises with every load: only the latest one may change anything. */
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
    const espaceId = bootstrap?.contexte.espace.espaceId;
    const isOther = espaceId !== former?.contexte.espace.espaceId;
    if (isOther) leaveEspace();
    if (espaceId !== undefined) {
      rememberedEspace.write(utilisateurId, espaceId);
      setActiveEspaceId(espaceId);
      queryClient.setQueryData(espaceBootstrapQueryKey(utilisateurId, espaceId), bootstrap);
    } else if (readTenantSubdomain() === null) {
      rememberedEspace.forget(utilisateurId);
    }
    settle(selectionStatus, {
      bootstrap,
      errorStatus: null,
      tenantGeneration: isOther ? tenantGeneration + 1 : tenantGeneration,
    });
  };

  const refreshEspaces = async () => {
    // A workspace that the person is choosing right now must not lose against the one remembered.
    while (runningSelection) await runningSelection;
    generation += 1;
    const ownGeneration = generation;
    try {
      const espaces = parseEspaceMemberships(await utilisateurClient.request("/espaces", read));
      if (ownGeneration !== generation) return espaces;
      change({ espaces });
      const { espace, selectionStatus } = chooseEspace(espaces, {
        tenantSubdomain: readTenantSubdomain(),
        pathname: currentLocationUrl().pathname,
        readRemembered: () => rememberedEspace.read(utilisateurId),
      });
      const bootstrap = espace && (await openEspace(espace));
      if (ownGeneration === generation) apply(bootstrap, selectionStatus);
      return espaces;
    } catch (thrown) {
      const error = toError(thrown, "La liste des espaces a reçu une erreur invalide.");
      const errorStatus = httpErrorStatus(error);
      if (ownGeneration === generation) {
        // An outage says nothing new about what is open, and closing it would lose what the person is typing there.
        if (isOutage(error)) settle(settledStatus, { errorStatus });
        // The workspace is no longer theirs: neither is what its pages show.
        else settle("networkError", { errorStatus, bootstrap: null });
      }
      throw error;
    }
  };

  const select = async (espace: EspaceMembership) => {
    generation += 1;
    const ownGeneration = generation;
    // As long as none is open, the page on which the person chooses stays on the screen.
    if (store.get().bootstrap) change({ selectionStatus: "loading" });
    try {
      const bootstrap = await openEspace(espace);
      if (ownGeneration === generation) apply(bootstrap, statusOfSelected(store.get().espaces));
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

    /** The person leaves: what is still under way changes nothing any more. */
    leave: () => {
      generation += 1;
      leaveEspace();
    },
  };
};
