import { useEffect, useEffectEvent, useMemo } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useAuth } from "@/core/session/contextAuthentification";
import { useStore } from "@/core/session/createStore";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import type { CvImportKind } from "../records/cvImport";
import { pendingApplicationTypeKey } from "../records/pendingApplicationType";
import { createCvImport } from "./createCvImport";
import { isImportBusy } from "./cvImportTransitions";

const forgetPendingType = () => sessionStorage.removeItem(pendingApplicationTypeKey);

/** The page's import. `pendingType` is the letter that the CV editor is to go on to, once the CV is saved. */
export const useCvImport = (kind: CvImportKind, pendingType: TasmioDocumentType | null) => {
  const router = useWorkspaceRouter();
  const { socket } = useSocketContext();
  const { authStatus, utilisateur } = useAuth();
  const { contexte, selectionStatus } = useEspaceActive();

  const scope = utilisateur ? `user-${utilisateur.utilisateurId}` : "anonymous";
  const espaceId = contexte?.espace.espaceId ?? null;
  // A workspace that is still loading, or failed to, must not be taken for none.
  const hasNoEspace = utilisateur !== null && selectionStatus !== "loading" && selectionStatus !== "networkError";
  const isRoadKnown = authStatus === "anonymous" || espaceId !== null || hasNoEspace;

  const machine = useMemo(() => createCvImport({ kind, scope, espaceId }), [kind, scope, espaceId]);

  const openEditor = useEffectEvent((path: string) => {
    // Only a saved CV leads on to a letter: left there, the entry would divert the next one that is opened.
    if (espaceId === null || kind !== "cv") forgetPendingType();
    router.push(path);
  });
  useEffect(() => (isRoadKnown ? machine.open(openEditor) : undefined), [machine, isRoadKnown]);
  useEffect(() => (socket && espaceId !== null ? machine.listen(socket) : undefined), [machine, socket, espaceId]);

  useEffect(() => {
    if (pendingType === null) return forgetPendingType();
    sessionStorage.setItem(pendingApplicationTypeKey, pendingType);
    return () => {
      const left = machine.get();
      if (espaceId === null || !(isImportBusy(left) || left.phase === "created")) forgetPendingType();
    };
  }, [machine, pendingType, espaceId]);

  return { state: useStore(machine), actions: machine.actions, authStatus, isPublic: espaceId === null };
};
