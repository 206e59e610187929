/*
 * Drives an import as a state machine over one store, where each update goes through `change`,
 * which also stores it when `mayStore` allows. `launch` either uploads the file and follows socket
 * events matched on the import id, or reads the result from a stream. Both roads meet in
 * `acceptResult`, then `createDocument` makes the document and opens the editor. `open` must come
 * first, because events are ignored while `page` is null; it also restores an earlier visit's
 * state.
 */
import type { Socket } from "socket.io-client";
import * as v from "valibot";
import { isActiveEspace } from "@/core/api/activeEspace";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { createStore } from "@/core/session/createStore";
import { isPlainObject } from "@/core/values/isPlainObject";
import { type CvImportLanguage, type CvImportResult, cvImportStages, parseCvImportResult } from "../records/cvImport";
import { cvImportJobUpdate } from "../records/cvImportJob";
import { documentEditorPath } from "../records/importedDocuments";
import {
  deleteCvImportJob,
  enqueueCvImportJob,
  notifyCvImportJob,
  streamPublicCvImport,
  TasmioImportJobApiError,
} from "./cvImportApi";
import { cvImportLabels } from "./cvImportLabels";
import { type CvImportOwner, openCvImportStorage } from "./cvImportStorage";
import {
  type CvImport,
  type CvImportChange,
  failed,
  fileNotKept,
  fileRefused,
  importErrorText,
  isImportBusy,
  jobFailed,
  jobLost,
  jobUpdated,
  noFailure,
  noImport,
  readyWith,
  restored,
  streamProgressed,
} from "./cvImportTransitions";
import { saveImportedDocument } from "./saveImportedDocument";

const ignore = () => {};

/**
 * A 413 counts as a refusal. A 502 or a network error doesn't, since the server may hold the file
 * all the same.
 */
const isRefusal = (error: unknown) =>
  error instanceof TasmioImportJobApiError && error.status >= 400 && error.status < 500;

/**
 * One person's import of one kind of document, from the file to the editor. In a workspace the server queues a job,
 * which is followed on the socket and survives a reload; without one, a single request streams the analysis.
 */
export const createCvImport = (owner: CvImportOwner) => {
  const { kind, espaceId } = owner;
  const labels = cvImportLabels[kind];
  const storage = openCvImportStorage(owner);
  // Stays "restoring" until `restore` has put in what the device kept.
  const store = createStore<CvImport>({ ...noImport, lang: "fr", phase: "restoring" });
  const { get } = store;
  /** Null while the page is away: nothing is then stored, asked or created. */
  let page: { openEditor: (path: string) => void } | null = null;
  let socket: Socket | null = null;
  /** Why the server refused the last upload. */
  let refusal: string | null = null;

  /** Another workspace's import is left as it is, until one is launched here. */
  const mayStore = () => page !== null && (get().importId !== null || !storage.holdsOtherEspace());

  /** Also logs a new activity text, and stores the state. */
  const change = (changes: CvImportChange) => {
    const next = { ...get(), ...changes };
    // A `Set` keeps the first place of a repeated text: after A then B, a return to A still gives
    // A, B.
    const log = next.stage === null ? next.stageMessages : [...new Set([...next.stageMessages, next.stage])];
    store.set({ ...next, stageMessages: log });
    if (mayStore()) storage.writeState(get());
  };

  // The state changes first, so `mayStore` judges the new import id. A launch may thus clear
  // another workspace's values, while merely choosing a file may not.
  const startAfresh = (changes: CvImportChange) => {
    change(changes);
    if (mayStore()) storage.removeTaskValues().catch(ignore);
  };

  // Filters out late answers and events, once the page has gone or another import has taken over.
  // Two null ids don't count as a match.
  const isCurrent = (importId: unknown) => page !== null && importId !== null && importId === get().importId;
  const isAboutCurrent = (event: unknown): event is Record<string, unknown> =>
    isPlainObject(event) && isCurrent(event.importId);

  const deleteJob = (importId: string | null) => {
    // The job is left alone once another workspace is active.
    if (importId && espaceId !== null && isActiveEspace(espaceId)) deleteCvImportJob(espaceId, importId).catch(ignore);
  };

  const createDocument = async () => {
    const { importId, result, fileName, failureKind, savingDocument, isInBackground } = get();
    // `savingDocument` is set before the first await, so a second call made meanwhile stops here.
    // In the background, the server creates the document.
    if (!page || !importId || !result || failureKind || savingDocument || isInBackground) return;
    change({ savingDocument: true, importStage: "completed", progress: 100, stage: "Création du formulaire Tasmio." });
    try {
      // First, so that a reload during the creation needs no second analysis.
      await storage.write("result", result);
      // The page may have gone during the write; the next visit then finds the kept result.
      if (!page) return change({ savingDocument: false });
      const id = await saveImportedDocument({ importId, espaceId, result, fileName });
      storage.removeState();
      // The document exists by now, so a failed removal must not reach the catch, which would
      // report a failed creation.
      await storage.removeTaskValues().catch(ignore);
      deleteJob(importId);
      change({ ...noImport, phase: "created" });
      // `page` is read again after the awaits: it is null if the visitor has left.
      page?.openEditor(documentEditorPath(kind, id));
    } catch (error) {
      // Taken before the change below adds a `failureKind`, which would stop `createDocument`
      // after a reload.
      const creating = get();
      const stage = "Le formulaire Tasmio n’a pas pu être créé.";
      change({ savingDocument: false, failureKind: "finalization", error: importErrorText(error), stage });
      // A reload cuts the request just as the network does: the next visit finishes the creation by itself.
      if (error instanceof ApiNetworkError && mayStore()) storage.writeState(creating);
    }
  };

  const acceptResult = (result: CvImportResult) => {
    // `createDocument` reads the result from the store and stops on any failure, so both must be
    // settled before the call.
    change({ ...noFailure, phase: "settled", result, stage: "Import Tasmio terminé." });
    void createDocument();
  };

  /** The state comes back as events; the acknowledgement only tells of a failure. */
  const requestState = () => {
    const { importId, phase } = get();
    if (!isCurrent(importId) || phase !== "following") return;
    // Nothing is queued while disconnected; the "connect" listener calls this function again.
    if (!socket?.connected) return change({ stage: "Connexion temps réel en cours de rétablissement." });
    socket.emit("tasmio:import:request", { importId }, (answer: unknown) => {
      // The answer may come late, after an event has settled the import or another has replaced
      // it, so id and phase are checked again.
      if (!isPlainObject(answer) || answer.ok || !isCurrent(importId) || get().phase !== "following") return;
      if (answer.errorCode === "jobNotFound") startAfresh(jobLost(get(), refusal));
      else change({ failureKind: "synchronization", error: importErrorText(answer.message) });
    });
  };

  const receiveJob = (job: unknown) => {
    if (v.is(cvImportJobUpdate, job) && isCurrent(job.jobId)) change(jobUpdated(get(), job, labels));
  };

  const receiveProgress = (event: unknown) => {
    // Progress arriving after the result event must not wipe its outcome with `noFailure`.
    if (!isAboutCurrent(event) || get().hasResultEvent || get().result) return;
    change({
      stage: typeof event.message === "string" ? event.message : get().stage,
      importStage: cvImportStages.find((stage) => stage === event.stage) ?? get().importStage,
      ...(event.status === "failed" ? jobFailed(event.error, labels) : noFailure),
    });
  };

  const receiveResult = (event: unknown) => {
    // A result sent twice stops here, because the first is already in the store.
    if (!isAboutCurrent(event) || get().result) return;
    const failure = event.status === "failed" ? jobFailed(event.error, labels) : null;
    // The event may overtake the answer to "notify", or that answer may be lost.
    if (get().isInBackground || event.documentCreated === true)
      return startAfresh({ ...noImport, error: failure?.error ?? null });
    // Set before parsing, so that late progress is ignored even when the result proves unusable.
    change({ hasResultEvent: true, ...failure });
    if (failure) return;
    try {
      const result = parseCvImportResult(event.result);
      if (result.kind !== kind) throw new Error("Le résultat reçu ne correspond pas au type de document importé.");
      acceptResult(result);
    } catch (error) {
      // With this kind of failure, `retry` asks for the same job again instead of uploading the
      // file anew.
      change(failed("synchronization", importErrorText(error)));
    }
  };

  const streamFile = async (importId: string, file: File) => {
    change({ stage: "Analyse du document en cours." });
    try {
      const onProgress = (progress: number) => change(streamProgressed(progress));
      const result = await streamPublicCvImport({ file, lang: get().lang, kind }, onProgress);
      if (isCurrent(importId)) acceptResult(result);
    } catch (error) {
      const stage = isRefusal(error) ? fileRefused : `Le traitement ${labels.ofDocument} a échoué.`;
      change({ ...failed("upload", importErrorText(error)), stage });
    }
  };

  const enqueueFile = async (espaceId: number, importId: string, file: File) => {
    try {
      const job = await enqueueCvImportJob(espaceId, importId, { file, lang: get().lang, kind });
      if (!isCurrent(importId)) return;
      // Events may have moved the phase on during the upload, and setting it back would reopen a
      // settled job.
      if (get().phase === "uploading") change({ phase: "following" });
      receiveJob(job);
    } catch (thrown) {
      // Past "uploading", events have shown that the server knows the job, so the lost answer no
      // longer matters.
      if (!isCurrent(importId) || get().phase !== "uploading") return;
      const error = importErrorText(thrown);
      if (isRefusal(thrown)) refusal = error;
      // The server may have the file although its answer was lost.
      change({ phase: "following", stage: "Vérification de l’importation via Socket.IO.", error });
    }
    // Needed after a failed upload too: a `jobNotFound` answer is what turns the doubt into a
    // failure.
    requestState();
  };

  const launch = async () => {
    const { file } = get();
    if (!file || isImportBusy(get())) return;
    // Made here rather than by the server, so the job can be asked about even if the upload's
    // answer is lost.
    const importId = crypto.randomUUID();
    refusal = null;
    const stage = "Préparation sécurisée du document.";
    startAfresh({ ...readyWith(file), phase: "uploading", importId, startedAt: Date.now(), stage });
    await (espaceId === null ? streamFile(importId, file) : enqueueFile(espaceId, importId, file));
  };

  const retry = async () => {
    // Read before `noFailure` wipes the kind that selects the road. A result needs just its
    // creation, a synchronization failure in a workspace asks again, and the rest starts a new
    // upload.
    const { failureKind, importId, result, file } = get();
    change(noFailure);
    if (importId && result) return createDocument();
    if (importId && failureKind === "synchronization" && espaceId !== null) {
      const stage = "Nouvelle vérification de l’importation via Socket.IO.";
      change({ phase: "following", hasResultEvent: false, stage });
      return requestState();
    }
    // Without a file, `launch` returns at once and leaves the `fileNotKept` message in place.
    startAfresh({ ...readyWith(file), error: file ? null : fileNotKept });
    await launch();
  };

  const notifyWhenDone = async () => {
    const { importId } = get();
    if (espaceId === null || !importId) return;
    // A result may arrive before the answer to "notify"; the import is then handled here and must
    // not go to the background.
    const isAwaited = () => isCurrent(importId) && !get().hasResultEvent;
    try {
      await notifyCvImportJob(espaceId, importId);
      if (!isAwaited()) return;
      change({ isInBackground: true, isProgressHidden: true, error: null });
      await storage.write("background", true);
    } catch (error) {
      if (isAwaited()) change({ error: importErrorText(error) });
    }
  };

  const restore = async () => {
    // Each `open` makes a new object, so the comparison below also detects a page closed and
    // reopened during the read.
    const visit = page;
    const changes = await storage.read().then(
      (stored) => (stored ? restored(stored, espaceId === null) : noImport),
      (error): CvImportChange => ({ ...noImport, failureKind: "synchronization", error: importErrorText(error) }),
    );
    if (page !== visit) return;
    change(changes);
    // `listen` may have run before the restoration ended, when there was no import id to ask
    // about.
    if (socket?.connected) requestState();
    // Finishes what an earlier visit left with a kept result; otherwise the guards make it do
    // nothing.
    await createDocument();
  };

  return {
    get,
    subscribe: store.subscribe,

    /** Takes up what the device kept. Returns what to call when the page goes away. */
    open: (openEditor: (path: string) => void) => {
      page = { openEditor };
      void restore();
      return () => {
        page = null;
      };
    },

    /** Follows the job on this socket. Returns what stops it. */
    listen: (shared: Socket) => {
      // `on` and `off` must get the same functions, or the listeners would stay on the shared
      // socket.
      const listeners = Object.entries({
        connect: requestState,
        "ocr:job:update": receiveJob,
        "tasmio:import:progress": receiveProgress,
        "tasmio:import:result": receiveResult,
      });
      socket = shared;
      for (const [event, listener] of listeners) shared.on(event, listener);
      if (shared.connected) requestState();
      return () => {
        socket = null;
        for (const [event, listener] of listeners) shared.off(event, listener);
      };
    },

    actions: {
      selectFile: (file: File) => startAfresh(readyWith(file)),
      selectLanguage: (lang: CvImportLanguage) => change({ lang }),
      launch,
      retry,
      notifyWhenDone,
      setProgressHidden: (isProgressHidden: boolean) => change({ isProgressHidden }),
      backToForm: () => {
        // Comes before `startAfresh`, which drops the import id.
        deleteJob(get().importId);
        startAfresh(readyWith(get().file));
      },
    },
  };
};

export type CvImportActions = ReturnType<typeof createCvImport>["actions"];
