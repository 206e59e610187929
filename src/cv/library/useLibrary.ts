import { useQueryClient } from "@tanstack/react-query";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { parseSavedCvList } from "@/documents/records/parseSavedCvList";
import { useAction } from "@/ui/data/useAction";
import { espaceQueryKey, useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { whenSavesEnd } from "@/ui/form/autosave/unsavedDocuments";
import { deleteLocalCvDraft, listLocalCvDrafts } from "../drafts/localCvDrafts";
import { isLocalDraftId } from "../records/cvId";
import { readTasmioDocument, tasmioApi } from "../tasmioApi";
import { buildLibraryItems, type LibraryItem, libraryItemTitle, parseLibraryLocalCvs } from "./libraryItems";

const savedKey = ["tasmio", "library"];
const localKey = ["tasmio", "localLibrary"];

const loadSavedItems = async () => {
  await whenSavesEnd();
  const [cvs, documents] = await Promise.all([tasmioApi.cvs("/tasmio"), tasmioApi.documents("/tasmio")]);
  if (!Array.isArray(documents)) throw new Error("La liste des documents reçue est invalide.");
  return buildLibraryItems(parseSavedCvList(cvs), documents.map(readTasmioDocument));
};

const loadLocalItems = async () => buildLibraryItems(parseLibraryLocalCvs(listLocalCvDrafts()), []);

export const deleteLibraryItem = async (item: LibraryItem) => {
  if (item.kind !== "cv") return tasmioApi.deleteDocument(item.document.documentId);
  const { id } = item.cv;
  return isLocalDraftId(id) ? deleteLocalCvDraft(id) : tasmioApi.deleteCv(id);
};

/** The documents of the active workspace or, for a visitor, the CV drafts of this device; and their deletion. */
export const useLibrary = () => {
  const queryClient = useQueryClient();
  const { utilisateur } = useAuth();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;

  // Not cached: a card from before the last edit could be downloaded, and paid for.
  const saved = useEspaceQuery(savedKey, utilisateur ? loadSavedItems : null, {
    noCache: true,
    refreshOn: ["tasmio:import:result"],
  });
  const local = useLiveQuery(localKey, utilisateur ? null : loadLocalItems, { noCache: true });
  const key = utilisateur ? espaceQueryKey(savedKey, espaceId) : localKey;

  const remove = useAction(deleteLibraryItem, {
    keyOf: (item) => item.key,
    confirm: (item) => ({
      title: `Supprimer « ${libraryItemTitle(item)} » ?`,
      text: "Cette suppression sera définitive dans votre espace TASMIO.",
      confirmButtonText: "Supprimer définitivement",
      cancelButtonText: "Conserver le document",
      danger: true,
    }),
    success: (_answer, { kind }) => (kind === "cv" ? "CV supprimé." : "Document supprimé."),
    onSuccess: (_answer, deleted) =>
      queryClient.setQueryData<LibraryItem[]>(key, (items) => items?.filter((item) => item.key !== deleted.key)),
    reloadsIfLost: [key],
  });

  return { query: utilisateur ? saved : local, remove };
};
