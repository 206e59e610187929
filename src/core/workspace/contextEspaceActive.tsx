import { useQueryClient } from "@tanstack/react-query";
import { createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState } from "react";
import type { SessionUser } from "../records/account";
import type { EspaceContexte, EspaceMembership } from "../records/espace";
import { useAuth } from "../session/contextAuthentification";
import { useStore } from "../session/createStore";
import { createEspaceSelection, type EspaceSelection } from "./createEspaceSelection";
import { useEmptiedCache } from "./useEmptiedCache";

export type EspaceActiveContextValue = EspaceSelection & {
  contexte: EspaceContexte | null;
  selectEspace: (espaceId: number) => Promise<EspaceContexte>;
  refreshEspaces: () => Promise<EspaceMembership[]>;
  retry: () => Promise<void>;
};

const EspaceActiveContext = createContext<EspaceActiveContextValue | null>(null);

const signedOutValue: EspaceActiveContextValue = {
  espaces: [],
  contexte: null,
  bootstrap: null,
  selectionStatus: "selectionRequired",
  errorStatus: null,
  tenantGeneration: 0,
  selectEspace: async () => {
    throw new Error("La sélection d’espace requiert une session active.");
  },
  refreshEspaces: async () => {
    throw new Error("Le chargement des espaces requiert une session active.");
  },
  retry: async () => {},
};
const checkingValue: EspaceActiveContextValue = { ...signedOutValue, selectionStatus: "loading" };

/** The signed-in person's workspaces and the active one. All below starts afresh for another person. */
export const EspaceActiveProvider = ({ children }: PropsWithChildren) => {
  const { authStatus, utilisateur } = useAuth();
  const isCacheEmptied = useEmptiedCache(utilisateur?.utilisateurId ?? null);
  if (!isCacheEmptied) return null;
  if (utilisateur)
    return (
      <SignedInEspaces key={utilisateur.utilisateurId} utilisateur={utilisateur}>
        {children}
      </SignedInEspaces>
    );
  return (
    <EspaceActiveContext value={authStatus === "checking" ? checkingValue : signedOutValue}>
      {children}
    </EspaceActiveContext>
  );
};

const SignedInEspaces = ({ utilisateur, children }: PropsWithChildren<{ utilisateur: SessionUser }>) => {
  const queryClient = useQueryClient();
  const [selection] = useState(() => createEspaceSelection(utilisateur.utilisateurId, queryClient));
  useEffect(() => selection.leave, [selection]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each check of the session brings a new record, and perhaps new rights
  useEffect(() => {
    selection
      .refreshEspaces()
      .catch((error: unknown) => console.error("[espace] La sélection n’a pas pu être initialisée.", error));
  }, [selection, utilisateur]);

  const state = useStore(selection);
  const value = useMemo(() => {
    const { selectEspace, refreshEspaces, retry } = selection;
    return { ...state, contexte: state.bootstrap?.contexte ?? null, selectEspace, refreshEspaces, retry };
  }, [selection, state]);
  return <EspaceActiveContext value={value}>{children}</EspaceActiveContext>;
};

export const useEspaceActive = () => {
  const value = useContext(EspaceActiveContext);
  if (!value) throw new Error("useEspaceActive doit être utilisé dans EspaceActiveProvider.");
  return value;
};
