import { createStore } from "@/core/session/createStore";
import type { TasmioDocument, TasmioDocumentDraft, TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import {
  createLocalDocumentDraft,
  getLocalDocumentDraft,
  updateLocalDocumentDraft,
} from "../drafts/localDocumentDrafts";
import { createSaveQueue, whenSavesEnd } from "../editing/createSaveQueue";
import type { DocumentGenerationRequest } from "../records/documentAssistance";
import { type DocumentSavePayload, toDocumentSavePayload } from "../records/savePayloads";
import { tasmioApi } from "../tasmioApi";
import type { LetterId } from "./letterAddress";

export const draftingNeedsEspaceMessage = "La génération depuis un CV enregistré nécessite un espace Brevantil.";

export type UpdateDocument = (update: (document: TasmioDocument) => TasmioDocument) => void;

export type LetterEditorOptions = {
  type: TasmioDocumentType;
  /** Null for a document that is still to be created. */
  id: LetterId | null;
  /** The load errors for a document that is not of this type. */
  wrongTypeMessages: { draft: string; saved: string };
};

type LetterEditorState = {
  /** Null until it is loaded or created. */
  document: TasmioDocument | null;
  id: LetterId | null;
  loading: boolean;
  loadError: string | null;
};

/** One letter or job request being edited, outside React: its load or creation, its changes and its autosave. */
export const createLetterEditor = ({ type, id: openedId, wrongTypeMessages }: LetterEditorOptions) => {
  const store = createStore<LetterEditorState>({
    document: null,
    id: openedId,
    loading: openedId !== null,
    loadError: null,
  });
  const change = (changes: Partial<LetterEditorState>) => store.set({ ...store.get(), ...changes });
  const creationId = crypto.randomUUID();

  const requireDocument = () => {
    const { document, id } = store.get();
    if (!document || id === null) throw new Error("Le document à modifier est absent.");
    return { document, id };
  };

  /** The document names its own workspace: a save may leave after the person has moved to another. */
  const save = async (payload: DocumentSavePayload) => {
    const { document, id } = requireDocument();
    if (typeof id === "number") return tasmioApi.updateDocument(document.espaceId, id, payload);
    const { dateModification } = updateLocalDocumentDraft(id, payload).document;
    change({ document: { ...document, dateModification } });
  };
  const queue = createSaveQueue({ save, resendsAtOnce: true });

  const readStored = async (id: LetterId) => {
    await whenSavesEnd();
    const isSaved = typeof id === "number";
    const document = isSaved ? await tasmioApi.document(id) : getLocalDocumentDraft(id)?.document;
    if (!document) throw new Error("Le brouillon de document TASMIO est introuvable.");
    if (document.type !== type) throw new Error(isSaved ? wrongTypeMessages.saved : wrongTypeMessages.draft);
    return document;
  };

  /** Reads the stored document, unless it is new or has been read. An aborted load, or a second page's, changes nothing. */
  const load = async (signal?: AbortSignal) => {
    const { id, document } = store.get();
    if (id === null || document) return;
    change({ loading: true, loadError: null });
    const outcome = await readStored(id).then(
      (stored) => ({ document: stored }),
      (error: unknown) => ({ loadError: getErrorMessage(error, "Le document n’a pas pu être chargé.") }),
    );
    if (!signal?.aborted && store.get().loading) change({ ...outcome, loading: false });
  };

  const updateDocument: UpdateDocument = (update) => {
    const document = update(requireDocument().document);
    change({ document });
    queue.status.set({ ...queue.status.get(), saveError: null });
    queue.enqueue(toDocumentSavePayload(document));
  };

  const actions = {
    updateDocument,

    /** Saves every change now. The reason of a failure stays in `saveError`. */
    flushSave: () =>
      queue.flush().catch((cause: unknown) => {
        throw new Error("Impossible d’enregistrer le document avant la suggestion. Réessayez.", { cause });
      }),

    /** After a failed load. */
    reload: () => load(),

    /** Stores a new document, on the device or in the active workspace, and resolves to its id. */
    createDocument: async (draft: TasmioDocumentDraft, { isLocal }: { isLocal: boolean }) => {
      const created = isLocal
        ? createLocalDocumentDraft(draft)
        : await tasmioApi.createDocument(draft, creationId).then((document) => ({ id: document.documentId, document }));
      change(created);
      return created.id;
    },

    /** Replaces the document by the AI's draft, which the server has stored already. */
    draftFromCv: async (request: DocumentGenerationRequest) => {
      const { id } = requireDocument();
      if (typeof id !== "number") throw new Error(draftingNeedsEspaceMessage);
      change({ document: await tasmioApi.generateDocument(id, request) });
    },
  };

  return { type, store, queue, load, actions };
};
