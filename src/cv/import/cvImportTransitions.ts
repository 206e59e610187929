/*
 * Works out how an import changes when a file is chosen, progress or a job update comes in, the
 * job is lost, or the page is reloaded. The functions only compute: each returns a partial change
 * to be merged into the current CvImport, and none touches storage or the network. Changes that
 * start from noImport reset every field but the language and then put back what they keep, while
 * the others touch only the fields they name. The failureKind field ties them together, since it
 * decides whether an import with an id counts as busy.
 */
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import type { CvImportResult, CvImportStage } from "../records/cvImport";
import type { CvImportJobUpdate } from "../records/cvImportJob";
import type { CvImportLabels } from "./cvImportLabels";
import type { CvImportState, StoredCvImport } from "./cvImportStorage";

/**
 * The fields added here are not part of the stored state. The result and isInBackground come back
 * under keys of their own, and restored works out the phase anew.
 */
export type CvImport = CvImportState & {
  file: File | null;
  result: CvImportResult | null;
  /** The server is asked for the import's state only while it is "following". */
  phase: "restoring" | "idle" | "uploading" | "following" | "settled" | "created";
  /** The server has had its last word: late job and progress events change nothing on the screen. */
  hasResultEvent: boolean;
  /** Taken up again after a reload. */
  isResumed: boolean;
  /** The person asked to be notified: the server creates the document. */
  isInBackground: boolean;
  isProgressHidden: boolean;
};

export type CvImportChange = Partial<CvImport>;

/** Everything but the language, which stays as the person chose it. */
export const noImport: Omit<CvImport, "lang"> = {
  phase: "idle",
  file: null,
  fileName: null,
  importId: null,
  stage: null,
  stageMessages: [],
  importStage: null,
  progress: 0,
  queuePosition: null,
  queueTotal: null,
  startedAt: null,
  savingDocument: false,
  failureKind: null,
  error: null,
  result: null,
  hasResultEvent: false,
  isResumed: false,
  isInBackground: false,
  isProgressHidden: false,
};

/**
 * Clears both fields together, so that no error text outlives its kind. On an import that has an
 * id, this also makes isImportBusy true again.
 */
export const noFailure = { failureKind: null, error: null };

export const fileNotKept =
  "Le fichier source n’est pas conservé dans le navigateur. Sélectionnez-le à nouveau pour relancer l’importation.";

export const fileRefused = "Le fichier a été refusé.";

/**
 * An import stays busy for as long as it has an id and no failure, even when its result is there.
 * After a failure it may keep its id without being busy, unless a document is being saved.
 */
export const isImportBusy = ({ importId, failureKind, savingDocument }: CvImport) =>
  (importId !== null && failureKind === null) || savingDocument;

export const importErrorText = (error: unknown) => getErrorMessage(error, "Erreur d’import TASMIO invalide.");

/**
 * Choosing a file wipes the earlier id, result and error. With null it gives the empty import.
 */
export const readyWith = (file: File | null): CvImportChange => ({ ...noImport, file, fileName: file?.name ?? null });

/**
 * Leaves importId, progress and stage alone; a caller that wants them reset spreads noImport
 * first, as jobLost does.
 */
export const failed = (failureKind: CvImport["failureKind"], error: string): CvImportChange => ({
  phase: "settled",
  importStage: "failed",
  failureKind,
  error,
});

export const jobFailed = (reason: unknown, { ofDocument }: CvImportLabels) =>
  failed("job", typeof reason === "string" && reason.trim() ? reason : `Le traitement ${ofDocument} a échoué.`);

/**
 * Tested from the highest threshold down: 72 misses 95 but passes 60, so it is "processing"; 10 to
 * 59 is "forwarding" and less is "uploaded". Even 100 is only "finalizing", because completion
 * comes with the result and not with progress.
 */
export const streamProgressed = (progress: number): CvImportChange => {
  if (progress >= 95) return { progress, importStage: "finalizing" };
  if (progress >= 60) return { progress, importStage: "processing" };
  return { progress, importStage: progress >= 10 ? "forwarding" : "uploaded" };
};

/**
 * States without an entry, such as "delayed" and "unknown", leave the current stage in place in
 * jobUpdated.
 */
const stageOfJob: Partial<Record<CvImportJobUpdate["state"], CvImportStage>> = {
  waiting: "uploaded",
  prioritized: "uploaded",
  active: "processing",
  "waiting-children": "finalizing",
  completed: "completed",
};

/**
 * The position is shown only when both numbers are known: 3 and 8 give "position 3 sur 8". Zero
 * counts as known, since the test is against null.
 */
const jobActivity = ({ state, queuePosition, queueTotal }: CvImportJobUpdate, labels: CvImportLabels) => {
  const queued =
    queuePosition !== null && queueTotal !== null
      ? `File d’attente d’analyse : position ${queuePosition} sur ${queueTotal}.`
      : `Import ${labels.documentNameLower} en attente de traitement.`;
  return {
    waiting: queued,
    prioritized: queued,
    delayed: `Import ${labels.documentNameLower} temporairement différé.`,
    active: "Analyse du document en cours.",
    "waiting-children": `Finalisation des traitements liés ${labels.toDocument}.`,
    completed: "Résultat de l’analyse disponible.",
    failed: `Le traitement ${labels.ofDocument} a échoué.`,
    unknown: "Synchronisation de l’état du traitement.",
  }[state];
};

export const jobUpdated = (current: CvImport, job: CvImportJobUpdate, labels: CvImportLabels): CvImportChange => {
  // The queue may take a failed job up again.
  const isTakenUp = current.phase === "settled" && !current.result && ["waiting", "active"].includes(job.state);
  // Only a waiting or active job brings a settled import back to "following"; a prioritized or
  // delayed one leaves it settled.
  const phase = isTakenUp ? "following" : current.phase;
  // The phase is returned even so: hasResultEvent can be true without a result, and a job taken up
  // again must then be followed.
  if (current.hasResultEvent || current.result) return { phase };
  // startedAt keeps its first value, and an unreadable createdAt parses to NaN, which becomes
  // null. The failure spread has to stay last: for a failed job it overrides the phase and
  // importStage set above it, and for other states it clears an earlier failure.
  return {
    phase,
    progress: job.progress,
    queuePosition: job.queuePosition,
    queueTotal: job.queueTotal,
    startedAt: current.startedAt ?? (Date.parse(job.createdAt) || null),
    stage: jobActivity(job, labels),
    importStage: stageOfJob[job.state] ?? current.importStage,
    ...(job.state === "failed" ? jobFailed(job.failedReason, labels) : noFailure),
  };
};

/**
 * Left without an ending because jobLost and restored each finish the sentence differently. The
 * pattern in restored recognises a lost job by these opening words in the stored error, so the two
 * must change together.
 */
const expiry = "Le suivi du traitement a expiré côté serveur. Le fichier n’est pas conservé dans le navigateur";

/** The server doesn't know the import. `refusal` is its reason, when it never accepted the file. */
export const jobLost = ({ file, fileName, stageMessages }: CvImport, refusal: string | null): CvImportChange => ({
  ...noImport,
  ...failed(
    "upload",
    refusal ??
      `${expiry} : relancez l’importation si le fichier est encore sélectionné, sinon sélectionnez-le à nouveau.`,
  ),
  file,
  fileName,
  stageMessages,
  stage: refusal === null ? "Ce traitement n’est plus disponible côté serveur." : fileRefused,
});

/**
 * The first matching case wins: a job the server had lost, then a file that must be sent again or
 * was only chosen, then an import to take up. A result rules out the first two. With an id, a file
 * name and no failure or result, a workspace import goes on "following", while a public one
 * becomes an "upload" failure with fileNotKept.
 */
export const restored = ({ state, result, isInBackground }: StoredCvImport, isPublic: boolean): CvImportChange => {
  const { importId, fileName, failureKind, error } = state;
  // A save that was running ended with the old page. Were savingDocument kept as true,
  // isImportBusy would stay true with no request left to end it.
  const kept = { ...noImport, ...state, savingDocument: false };

  if (!result && importId && /Le traitement est introuvable|Le suivi du traitement a expiré/.test(error ?? ""))
    return {
      ...jobLost({ ...kept, stageMessages: [] }, null),
      lang: state.lang,
      error: `${expiry} : sélectionnez-le à nouveau pour relancer l’importation.`,
    };
  // A public stream can't be taken up again. A file that was only chosen is no failure to report.
  if (!result && fileName && (!importId || isPublic || failureKind === "upload" || failureKind === "job"))
    return { ...kept, importId: null, failureKind: "upload", error: error ?? (importId ? fileNotKept : null) };

  // Synchronization and finalization failures of a workspace import also get here, with their id,
  // failureKind and error intact.
  const phase = result ? "settled" : "following";
  return { ...kept, phase, result, isResumed: importId !== null, isInBackground, isProgressHidden: isInBackground };
};
