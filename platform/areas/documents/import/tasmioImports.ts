import { PassThrough } from "node:stream";
import { notify } from "@platform/areas/messaging/notifications";
import { membres } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { toRefusal } from "@platform/core/http/answers";
import { choice } from "@platform/core/http/inputs";
import { refuseMaintenance } from "@platform/core/modules";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { type EspaceCaller, publicScope } from "@platform/core/scopes";
import { turnOf } from "@platform/core/takeTurn";
import { now } from "@platform/core/time";
import { newJobState, readAsJob } from "@platform/reading/readAsJob";
import { requireReadableFile } from "@platform/reading/readDocument";
import { runInChildProcess } from "@platform/reading/runInChildProcess";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { type CvImportKind, type CvImportResult, cvImportKinds, cvImportLanguages } from "@/cv/records/cvImport";
import type { CvImportJob } from "@/cv/records/cvImportJob";
import { documentEditorPath, toImportedCv, toImportedLetter } from "@/cv/records/importedDocuments";
import { savedCvs, savedLetters } from "../savedDocuments";
import { creationDates, mayUseTasmio } from "../tasmioDocuments";

const importLifeMs = 60 * 60_000;
const unknownImport = "Cette importation n’existe pas ou a expiré.";

const importOptions = v.object({ lang: choice(cvImportLanguages), kind: choice(cvImportKinds) });
const stateRequest = v.object({ importId: v.string() });

/** An import in a workspace. It is kept in memory only, for an hour after its end. */
type Import = {
  /** The request that began it: whose it is, and in which workspace. */
  origin: Pick<RouteContext & EspaceCaller, "store" | "realtime" | "own" | "utilisateur">;
  kind: CvImportKind;
  job: CvImportJob;
  result: CvImportResult | null;
  /** Its owner asked to be notified, so the platform creates the document. */
  isInBackground: boolean;
  reading: AbortController;
};

const readUpload = ({ query, files }: RouteContext) => {
  const options = parseInput(importOptions, query);
  const { name, content } = requireReadableFile(files.find(({ field }) => field === "file"));
  return { ...options, content, filename: name?.trim() || "document" };
};
type Upload = ReturnType<typeof readUpload>;

const hasEnded = ({ state }: Pick<CvImportJob, "state">) => state === "completed" || state === "failed";

/** Reads a CV, a letter or a job request from a file: as a job in a workspace, as a stream of events for anybody. */
export const tasmioImports: Area = ({ post, remove, on, withoutTransaction, onClose }) => {
  const imports = new Map<string, Import>();
  onClose(() => {
    for (const { reading } of imports.values()) reading.abort();
  });

  const requireImport = ({ utilisateur, own, params }: RouteContext & EspaceCaller) => {
    const key = `${utilisateur.utilisateurId}/${params.id}`;
    const found = imports.get(key);
    return { key, task: orRefuse(found?.origin.own.espaceId === own.espaceId ? found : undefined, unknownImport) };
  };

  post("/api/tasmio/import", mayUseTasmio, (context) => {
    const { store, realtime, own, utilisateur, request } = context;
    const importId = request.headers["x-tasmio-import-id"];
    if (!v.is(v.pipe(v.string(), v.uuid()), importId))
      throw new Refusal(400, "invalidHeader", "L’en-tête X-Tasmio-Import-Id doit contenir un UUID.");
    const upload = readUpload(context);
    const key = `${utilisateur.utilisateurId}/${importId}`;
    if (imports.has(key)) return { job: requireImport({ ...context, params: { id: importId } }).task.job };

    const task: Import = {
      origin: { store, realtime, own, utilisateur },
      kind: upload.kind,
      job: newJob(importId, upload),
      result: null,
      isInBackground: false,
      reading: new AbortController(),
    };
    const turn = { owner: utilisateur.utilisateurId, signal: task.reading.signal };
    readAsJob("readCv", upload, turn, (changes, result) => {
      const { state } = task.job;
      Object.assign(task, { job: updatedJob(task.job, changes), result: result ?? null });
      if (hasEnded(task.job)) setTimeout(() => imports.delete(key), importLifeMs).unref();
      if (hasEnded(task.job) && task.isInBackground) store.transaction(() => finishInBackground(task));
      sendState(task, task.job.state !== state);
    });
    imports.set(key, task);
    return { job: task.job };
  });

  post("/api/tasmio/import/jobs/:id/notify", mayUseTasmio, (context) => {
    const { task } = requireImport(context);
    // The result has left, and the application creates the document itself.
    if (hasEnded(task.job) && !task.isInBackground)
      throw new Refusal(409, "invalidState", "L’analyse est déjà terminée.");
    task.isInBackground = true;
  });

  remove("/api/tasmio/import/jobs/:id", mayUseTasmio, (context) => {
    const { key, task } = requireImport(context);
    imports.delete(key);
    task.reading.abort();
  });

  on("tasmio:import:request", ({ utilisateur }, payload) => {
    const task = imports.get(`${utilisateur.utilisateurId}/${parseInput(stateRequest, payload).importId}`);
    if (!task) return { ok: false, errorCode: "jobNotFound", message: unknownImport };
    sendState(task, true);
    return { ok: true };
  });

  withoutTransaction.post("/api/tasmio/import/public", publicScope, (context) => {
    refuseMaintenance(context.store, "tasmio");
    const events = new PassThrough();
    const send = (event: object) => events.write(`data: ${JSON.stringify(event)}\n\n`);
    const onProgress = (share: number) => send({ type: "progress", progress: Math.floor(share * 100) });
    onProgress(0);
    runInChildProcess("readCv", readUpload(context), { ...turnOf(context), onProgress })
      .then((result) => send({ type: "result", result }))
      .catch((error) => send({ type: "error", message: toRefusal(error).message }))
      .finally(() => events.end());
    return context.reply.type("text/event-stream; charset=utf-8").header("cache-control", "no-store").send(events);
  });
};

const newJob = (jobId: string, { filename, content, lang }: Upload): CvImportJob => ({
  jobType: "importCv",
  jobId,
  profile: "cv",
  filename,
  fileSize: content.length,
  lang,
  createdAt: now(),
  processedAt: null,
  finishedAt: null,
  ...newJobState,
});

const updatedJob = (before: CvImportJob, changes: Partial<CvImportJob>): CvImportJob => {
  const job = { ...before, ...changes };
  const processedAt = job.processedAt ?? (job.state === "active" ? now() : null);
  return { ...job, processedAt, finishedAt: hasEnded(job) ? now() : null };
};

const stageOf = ({ state }: CvImportJob) => {
  if (state === "failed") return { stage: "failed", message: "Le document n’a pas pu être lu." };
  if (state === "completed") return { stage: "completed", message: "Le contenu du document a été repris." };
  if (state === "active") return { stage: "forwarding", message: "Lecture du texte du document." };
  return { stage: "uploaded", message: "Le fichier a été reçu." };
};

const sendState = ({ origin: { realtime, utilisateur }, job, result, isInBackground }: Import, withStage: boolean) => {
  const { utilisateurId } = utilisateur;
  const outcome = { importId: job.jobId, status: job.state, error: job.failedReason };
  if (withStage) realtime.toUser(utilisateurId, "tasmio:import:progress", { ...outcome, ...stageOf(job) });
  realtime.toUser(utilisateurId, "ocr:job:update", job);
  if (!hasEnded(job)) return;
  const documentCreated = isInBackground && result !== null;
  realtime.toUser(utilisateurId, "tasmio:import:result", { ...outcome, result, documentCreated });
};

const addDocument = (own: Own, result: CvImportResult, filename: string) => {
  if (result.kind !== "cv")
    return own(savedLetters).add({ ...toImportedLetter(result, filename), ...creationDates() }).documentId;
  const { modelCv, content, render, layout } = toImportedCv(result.cvDocument);
  return own(savedCvs).add({ modelCv, content, render, layout, ...creationDates() }).id;
};

const finishInBackground = ({ origin, kind, job, result }: Import) => {
  const { own, utilisateur } = origin;
  if (!own(membres).find({ utilisateurId: utilisateur.utilisateurId, status: "active" })) return;
  const news = result
    ? { typeCode: "tasmioImportCompleted", titre: "Importation terminée", message: `« ${job.filename} » est prêt.` }
    : { typeCode: "tasmioImportFailed", titre: "Importation interrompue", message: job.failedReason ?? "" };
  const route = result
    ? documentEditorPath(kind, addDocument(own, result, job.filename))
    : `/espace/tasmio/importation-cv?kind=${kind}&backgroundImport=failed`;
  const sender = { codeModule: "tasmio", nomModule: "TASMIO" };
  notify(origin, utilisateur.utilisateurId, { ...news, espaceId: own.espaceId, data: { sender, route } });
};
