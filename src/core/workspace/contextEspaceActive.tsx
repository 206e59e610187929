/*
 * Keeps the workspaces of the signed-in person and the active one, and hands them to components.
 * The session gives the user, and for each user id a selection object is created, which is at once
 * the store of the state and the owner of the actions. The provider subscribes to it and joins
 * both into the context value. Until the cache is ready it renders neither the context nor the
 * children.
 */
import { useQueryClient } from "@tanstack/react-query";
import { createContext, type PropsWithChildren, useContext, useEffect, useMemo } from "react";
import type { SessionUser } from "../records/account";
import type { EspaceContexte, EspaceMembership } from "../records/espace";
import { useAuth } from "../session/contextAuthentification";
import { createStore, useStore } from "../session/createStore";
import { createEspaceSelection, type EspaceSelection } from "./createEspaceSelection";
import { useCacheReset } from "./useCacheReset";

export type EspaceActiveContextValue = EspaceSelection & {
  contexte: EspaceContexte | null;
  selectEspace: (espaceId: number) => Promise<EspaceContexte>;
  refreshEspaces: () => Promise<EspaceMembership[]>;
  retry: () => Promise<void>;
};

export const EspaceActiveContext = createContext<EspaceActiveContextValue | null>(null);

/**
 * Without a session, selecting and refreshing reject, so that a caller can't take a missing
 * session for an empty answer; `retry` resolves without doing anything.
 */
const signedOutValue: EspaceActiveContextValue = {
  espaces: [],
  contexte: null,
  bootstrap: null,
  selectionStatus: "selectionRequired",
  errorStatus: null,
  isStranger: false,
  tenantGeneration: 0,
  selectEspace: async () => {
    throw new Error("La sélection d’espace requiert une session active.");
  },
  refreshEspaces: async () => {
    throw new Error("Le chargement des espaces requiert une session active.");
  },
  retry: async () => {},
};
/**
 * Differs from the signed-out value in the status alone, so that readers can wait for the check
 * instead of asking for a choice.
 */
const checkingValue: EspaceActiveContextValue = { ...signedOutValue, selectionStatus: "loading" };
/**
 * Gives `useStore` something to read while there is no selection, since a hook can't be called
 * conditionally.
 */
const noEspaces = createStore<EspaceSelection>(signedOutValue);

/** The person's workspaces, loaded anew after each check of the session; null while nobody is known to be signed in. */
const useEspaceSelection = (utilisateur: SessionUser | null) => {
  const queryClient = useQueryClient();
  const utilisateurId = utilisateur?.utilisateurId;
  // Depends on the id and not on the record, so a new record of the same person keeps the
  // selection and its state.
  const selection = useMemo(
    () => (utilisateurId ? createEspaceSelection(utilisateurId, queryClient) : null),
    [utilisateurId, queryClient],
  );
  // `leave` itself is the cleanup: it runs when another selection takes over and when the provider
  // unmounts.
  useEffect(() => selection?.leave, [selection]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each check of the session brings a new record, and perhaps new rights
  useEffect(() => {
    selection
      ?.refreshEspaces()
      .catch((error: unknown) => console.error("[espace] La sélection n’a pas pu être initialisée.", error));
  }, [selection, utilisateur]);
  return selection;
};

/** The signed-in person’s workspaces and the active one. The children are remounted for another person. */
export const EspaceActiveProvider = ({ children }: PropsWithChildren) => {
  const { authStatus, utilisateur } = useAuth();
  const isCacheReady = useCacheReset();
  const selection = useEspaceSelection(utilisateur);
  const state = useStore(selection ?? noEspaces);
  const value = useMemo(() => {
    if (!selection) return authStatus === "checking" ? checkingValue : signedOutValue;
    const { selectEspace, refreshEspaces, retry } = selection;
    return { ...state, contexte: state.bootstrap?.contexte ?? null, selectEspace, refreshEspaces, retry };
  }, [authStatus, selection, state]);
  // While this is false React unmounts the children, and their local state is lost with them.
  return isCacheReady && <EspaceActiveContext value={value}>{children}</EspaceActiveContext>;
};

export const useEspaceActive = () => {
  const value = useContext(EspaceActiveContext);
  if (!value) throw new Error("useEspaceActive doit être utilisé dans EspaceActiveProvider.");
  return value;
};
