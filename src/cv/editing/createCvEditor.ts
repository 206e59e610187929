import { getActiveEspaceId } from "@/core/api/activeEspace";
import { parseId } from "@/core/records/parseId";
import { createStore } from "@/core/session/createStore";
import type { Cv, CvContent, StoredCv } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { createLocalCvDraft, getLocalCvDraft, updateLocalCvDraft } from "../drafts/localCvDrafts";
import { type CvId, isLocalDraftId } from "../records/cvId";
import { type CvSavePayload, toCvSavePayload } from "../records/savePayloads";
import { tasmioApi } from "../tasmioApi";
import { createSaveQueue, whenSavesEnd } from "./createSaveQueue";

/** Longer than the gap between two keys, and short enough for the preview to seem to follow. */
export const typingPauseMs = 300;

export const missingDraftMessage = "Brouillon introuvable";

export type CvEditorState = {
  /** Null until it is loaded or started. */
  cv: Cv | null;
  /** The CV as of the last pause in typing, for what is costly to compute: preview, score, checks. */
  settledCv: Cv | null;
  /** Null while the CV has never been saved. */
  cvId: CvId | null;
  loading: boolean;
  /** The message of a failed load. */
  error: string | null;
};

export type CvEditorOptions = {
  /** The id as the address gives it; null for a new CV. */
  id: string | null;
  /** The model of a new CV, and of a stored one that names none. */
  model?: string;
  initialCv?: Cv | null;
  /** Nothing is ever saved. */
  previewOnly?: boolean;
  /** A new CV becomes a local draft. A CV that is on the server stays there. */
  localOnly: boolean;
};

export type CvEditor = ReturnType<typeof createCvEditor>;

/** One CV being edited, outside React: its load, its changes and its autosave. */
export const createCvEditor = ({ id, model, initialCv = null, previewOnly, localOnly }: CvEditorOptions) => {
  const store = createStore<CvEditorState>({
    cv: initialCv,
    settledCv: initialCv,
    cvId: isLocalDraftId(id) ? id : parseId(id),
    loading: id !== null,
    error: null,
  });
  const change = (changes: Partial<CvEditorState>) => store.set({ ...store.get(), ...changes });
  let settleTimer: ReturnType<typeof setTimeout> | undefined;
  /** Remembered at the first change: a save may leave after the person has moved to another workspace. */
  let espaceId: number | null = null;
  const creationId = crypto.randomUUID();

  const requireEspace = () => {
    espaceId ??= getActiveEspaceId();
    if (espaceId === null) throw new Error("Le contexte espace actif est obligatoire pour appeler un module espace.");
    return espaceId;
  };

  const requireCv = () => {
    const { cv } = store.get();
    if (!cv) throw new Error("Le CV courant est requis pour l’autosauvegarde.");
    return cv;
  };

  /** Of the server's answer only a new id is kept: its copy never replaces what the person sees. */
  const save = async (payload: CvSavePayload) => {
    const { cvId } = store.get();
    if (typeof cvId === "number") return tasmioApi.updateCv(requireEspace(), cvId, { id: cvId, ...payload });
    if (cvId !== null) {
      // Another tab may have moved or deleted it.
      if (!updateLocalCvDraft(cvId, () => ({ id: cvId, ...payload }))) throw new Error("Brouillon TASMIO introuvable.");
      return;
    }
    const created = localOnly
      ? createLocalCvDraft(payload)
      : await tasmioApi.createCv(requireEspace(), payload, creationId);
    const cv = { ...requireCv(), id: created.id };
    change({ cvId: created.id, cv, settledCv: cv });
  };
  const queue = createSaveQueue({ save });

  const readStoredCv = async (signal: AbortSignal): Promise<StoredCv> => {
    const { cvId } = store.get();
    if (cvId === null) throw new Error("L’identifiant du CV importé est invalide.");
    await whenSavesEnd();
    if (typeof cvId === "number") return tasmioApi.cv(cvId, signal);
    const draft = getLocalCvDraft(cvId);
    if (!draft) throw new Error(missingDraftMessage);
    return { ...draft.dataCv, id: cvId };
  };

  /** Reads the stored CV, unless it is new or has been read. An aborted load, or a second page's, changes nothing. */
  const load = async (signal = new AbortController().signal) => {
    if (!store.get().loading && store.get().error === null) return;
    change({ loading: true, error: null });
    const isAwaited = () => !signal.aborted && store.get().loading;
    try {
      const cv = normalizeCv(await readStoredCv(signal), model);
      if (isAwaited()) change({ cv, settledCv: cv, loading: false });
    } catch (error) {
      if (isAwaited()) change({ loading: false, error: getErrorMessage(error, "Le CV n’a pas pu être chargé.") });
    }
  };

  const settle = () => {
    clearTimeout(settleTimer);
    const { cv, settledCv } = store.get();
    if (cv !== settledCv) change({ settledCv: cv });
  };

  /** Replaces the CV in memory, and saves nothing. */
  const setCv = (cv: Cv) => change({ cv, settledCv: cv });

  /** Queues the CV as it is in memory. */
  const enqueueSave = () => {
    if (previewOnly) return;
    espaceId ??= getActiveEspaceId();
    // Without the id, which the first save adds: that alone is no change to send.
    const { id: _, ...payload } = toCvSavePayload(requireCv());
    queue.enqueue(payload);
  };

  /** A CV that has an id is never started anew: its save would replace the stored one. */
  const currentOrNewCv = () =>
    store.get().cv === null && id === null ? normalizeCv({ content: {} }, model) : requireCv();

  const actions = {
    /** The latest CV, also within the event that changed it. */
    getCv: () => store.get().cv,
    setCv,
    enqueueSave,

    /** For styles, layout and model: shown at once, also in the preview, and saved. */
    updateCv: (update: (cv: Cv) => Cv) => {
      setCv(update(requireCv()));
      enqueueSave();
    },

    /** For what is typed: lays the patch over the content, and saves. `settledCv` follows after a pause. */
    updateCvContent: (patch: Partial<CvContent>) => {
      const cv = currentOrNewCv();
      change({ cv: { ...cv, content: { ...cv.content, ...patch } } });
      clearTimeout(settleTimer);
      settleTimer = setTimeout(settle, typingPauseMs);
      enqueueSave();
    },

    /** Saves every change now, and resolves to the CV's id: null for a new CV that was never changed. */
    flushSave: async () => {
      settle();
      await queue.flush();
      return store.get().cvId;
    },

    /** After a failed load. */
    reload: () => load(),
  };

  return { store, queue, load, actions };
};
