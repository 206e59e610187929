import { ApiNetworkError } from "@/core/records/apiErrors";
import { createStore } from "@/core/session/createStore";
import { toError } from "@/core/session/toError";
import type { OcrUploadProgress, ocrApi } from "../ocrApi";
import {
  isRunning,
  type OcrDocumentJob,
  type OcrJob,
  type OcrLanguage,
  type OcrProfile,
  type OcrResultLayout,
} from "../records/ocrJob";

type OcrJobState = {
  activeJobId: string | null;
  /** The last known record of the job, kept after its end for the progress panel. */
  queueJob: OcrJob | null;
  result: OcrResultLayout | null;
  resultJobId: string | null;
  resultFilename: string | null;
  uploadProgress: OcrUploadProgress | null;
  error: string | null;
  notice: string | null;
};

const idle: OcrJobState = {
  activeJobId: null,
  queueJob: null,
  result: null,
  resultJobId: null,
  resultFilename: null,
  uploadProgress: null,
  error: null,
  notice: null,
};

/** The reads of the job being followed. Each job has its own, so that what arrives late touches no other job. */
type Run = {
  jobId: string;
  isReading: boolean;
  /** A read was asked for while none could start. */
  mustRead: boolean;
  failedReads: number;
  retryTimer?: ReturnType<typeof setTimeout>;
};

const retryDelaysMs = [1000, 2000, 4000, 8000];
const resultUnavailable = "Le job OCR est terminé mais son résultat est indisponible.";

const messageOf = (thrown: unknown) => toError(thrown, "Erreur OCR invalide.").message;

/** Follows one recognition at a time, whatever the order in which the upload's answer, events and reads arrive. */
export const createOcrTracker = (api: Pick<typeof ocrApi, "enqueueDocument" | "documentJob">) => {
  const { get, set, subscribe } = createStore(idle);
  const update = (changes: Partial<OcrJobState>) => set({ ...get(), ...changes });
  let active: Run | null = null;
  let isConnected = false;

  const finish = (changes: Partial<OcrJobState>) => {
    clearTimeout(active?.retryTimer);
    active = null;
    update({ activeJobId: null, error: null, notice: null, ...changes });
  };

  const apply = (job: OcrJob) => {
    // An older answer can arrive after the completion event.
    if (get().queueJob?.state === "completed" && isRunning(job)) return;
    const record = { queueJob: job, resultFilename: job.filename };
    if (job.state === "failed") finish({ ...record, error: job.failedReason ?? "Le job OCR a échoué." });
    else update({ ...record, error: null });
  };

  const takeResult = (job: OcrJob, layout: OcrResultLayout | undefined) => {
    if (typeof layout?.text !== "string" || !Array.isArray(layout.pages))
      return finish({ error: "Résultat OCR sans layout valide." });
    finish({
      result: layout,
      resultJobId: job.jobId,
      resultFilename: job.filename,
      queueJob: { ...job, state: "completed", progress: 100, resultAvailable: true },
      notice: "Extraction OCR terminée.",
    });
  };

  const takeAnswer = (run: Run, { job, result }: OcrDocumentJob) => {
    if (job.jobId !== run.jobId) throw new Error("L’identifiant du job OCR reçu est incohérent.");
    if (result) return takeResult(job, result.layout);
    apply(job);
    if (job.state === "completed") finish({ error: resultUnavailable });
    // No further event will come for a job that is known to be completed.
    else if (get().queueJob?.state === "completed" && !run.mustRead) throw new Error(resultUnavailable);
    else run.failedReads = 0;
  };

  const retryRead = (run: Run, error: string) => {
    update({ error });
    // Without a connection the attempts would be wasted: the reconnection reads.
    if (run.mustRead || !isConnected) return;
    const delay = retryDelaysMs[run.failedReads++];
    if (delay === undefined) finish({ error });
    else run.retryTimer = setTimeout(() => read(run), delay);
  };

  const read = async (run: Run) => {
    // Before its first record the server may not know the job yet.
    run.mustRead = run.isReading || !get().queueJob;
    if (run.mustRead) return;
    clearTimeout(run.retryTimer);
    run.isReading = true;
    try {
      const answer = await api.documentJob(run.jobId);
      if (run === active) takeAnswer(run, answer);
    } catch (thrown) {
      if (run === active) retryRead(run, messageOf(thrown));
    }
    run.isReading = false;
    if (run === active && run.mustRead) await read(run);
  };

  const accept = (job: OcrJob, size: number) => {
    if (!isRunning(job) && job.state !== "completed" && job.state !== "failed")
      throw new Error("État du job OCR invalide.");
    update({ uploadProgress: { loaded: size, total: size, percent: 100 }, notice: "Traitement OCR en cours." });
    // An event that came first is at least as recent as the record of the job's creation.
    if (!get().queueJob || !isRunning(job)) apply(job);
  };

  const submit = async (file: File, language: OcrLanguage, profile: OcrProfile) => {
    if (active) return update({ error: "Un job OCR est déjà en cours." });
    if (!isConnected) return update({ error: "Socket.IO doit être connecté avant de lancer l’OCR." });

    const run: Run = { jobId: crypto.randomUUID(), isReading: false, mustRead: false, failedReads: 0 };
    active = run;
    set({
      ...idle,
      activeJobId: run.jobId,
      uploadProgress: { loaded: 0, total: file.size, percent: 0 },
      notice: "Envoi du document et création du job OCR.",
    });
    try {
      const job = await api.enqueueDocument(file, language, profile, run.jobId, (uploadProgress) => {
        if (run === active) update({ uploadProgress });
      });
      if (run !== active) return;
      if (job.jobId !== run.jobId) throw new Error("L’identifiant du job OCR reçu est incohérent.");
      accept(job, file.size);
      if (job.state === "completed") run.mustRead = true;
    } catch (thrown) {
      if (run !== active) return;
      const { queueJob } = get();
      // Only the answer was lost: an event has shown that the server has the job.
      if (thrown instanceof ApiNetworkError && queueJob) accept(queueJob, file.size);
      else finish({ queueJob: null, uploadProgress: null, error: messageOf(thrown) });
    }
    if (run === active && run.mustRead) await read(run);
  };

  return {
    get,
    subscribe,

    /** A realtime event; those of other jobs are ignored. */
    receive: (job: OcrJob) => {
      if (job.jobId !== active?.jobId) return;
      apply(job);
      if (job.state === "completed") void read(active);
    },

    /** Each connection reads the job, since its end may have been missed. */
    setConnected: (connected: boolean) => {
      isConnected = connected;
      if (connected && active) void read(active);
      else clearTimeout(active?.retryTimer);
    },

    actions: {
      submit,
      reset: () => (active ? update({ error: "Impossible de réinitialiser pendant un job OCR en cours." }) : set(idle)),
      clearFeedback: () => update({ error: null, notice: null }),
      reportError: (error: string) => update({ error }),
      reportNotice: (notice: string) => update({ notice }),
    },
  };
};
