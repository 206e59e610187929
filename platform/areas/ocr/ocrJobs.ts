/*
 * Takes a document, has its text read in the background, and gives back the job's state, its
 * result and a Word export. Posting a file stores a job in a map shared by the routes and answers
 * at once; the reading's callback then updates that stored job and pushes each change to the user.
 * The other routes find jobs in the same map, so a restart loses them.
 */
import type { Area, RouteContext } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { type EspaceCaller, moduleScope } from "@platform/core/scopes";
import { turnOf } from "@platform/core/takeTurn";
import { newJobState, readAsJob } from "@platform/reading/readAsJob";
import { requireReadableFile } from "@platform/reading/readDocument";
import { runInChildProcess } from "@platform/reading/runInChildProcess";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  isRunning,
  type OcrDocumentJob,
  ocrLanguages,
  ocrOutputName,
  ocrProfileValues,
  wordMediaType,
} from "@/modules/ocr/records/ocrJob";

/** The local reader has one model and one way of reading, whatever the language and the profile. */
const jobOptions = v.object({ lang: choice(ocrLanguages), profile: choice(ocrProfileValues) });

/**
 * Keeps the abort controller beside the job, so that closing the platform can end the reading.
 */
type StoredJob = OcrDocumentJob & { reading: AbortController };
const keptMs = 60 * 60_000;

/** A job belongs to the person who sent it, in one workspace. */
const keyOf = ({ espace, utilisateur }: EspaceCaller, jobId: string) =>
  `${espace.espaceId}/${utilisateur.utilisateurId}/${jobId}`;

/** These routes word a refusal as `{ error: "texte" }`, yet their data has the usual envelope. */
const answer = <Data>(data: Data) => ({ ok: true, data });

export const ocrJobs: Area = ({ get, post, withoutTransaction, onClose }) => {
  const mayUse = moduleScope("ocr");
  /** In memory only, until an hour after their end. */
  const jobs = new Map<string, StoredJob>();
  onClose(() => {
    for (const { reading } of jobs.values()) reading.abort();
  });

  // The key is built from the caller, so somebody else's job, or one's own from another workspace,
  // gets the same refusal as one that never existed.
  const requireJob = (context: RouteContext & EspaceCaller) =>
    orRefuse(jobs.get(keyOf(context, context.params.id ?? "")), "Ce job OCR n’existe pas ou a expiré.");

  post("/api/ocr/jobs/documents", mayUse, (context) => {
    const { request, query, files, realtime, utilisateur } = context;
    // The client chooses the id, so it knows which job the pushed events speak of even before the
    // answer arrives.
    const jobId = request.headers["x-ocr-job-id"];
    if (!v.is(v.pipe(v.string(), v.uuid()), jobId))
      throw new Refusal(400, "invalidHeader", "L’en-tête X-Ocr-Job-Id doit contenir un UUID.");
    const { profile } = parseInput(jobOptions, query);
    const { name, content } = requireReadableFile(files.find(({ field }) => field === "file"));

    const key = keyOf(context, jobId);
    const known = jobs.get(key);
    // Sending the same id again gives the existing job and starts no second reading, even if the
    // file differs. This holds until the job is forgotten.
    if (known) return answer({ job: known.job });
    const stored: StoredJob = {
      job: { jobId, profile, filename: name?.trim() || "document", ...newJobState },
      reading: new AbortController(),
    };
    // The owner is the user, not the workspace, so one person's documents share their turns
    // wherever they were sent from.
    const turn = { owner: utilisateur.utilisateurId, signal: stored.reading.signal };
    readAsJob("readLayout", content, turn, (changes, layout) => {
      stored.job = { ...stored.job, ...changes };
      if (layout) stored.result = { layout };
      // The hour counts from the job's end, not from its arrival, so a job that waited long is
      // kept just as long once read. `unref` keeps the timer from holding the process open.
      if (!isRunning(stored.job)) setTimeout(() => jobs.delete(key), keptMs).unref();
      realtime.toUser(utilisateur.utilisateurId, "ocr:job:update", stored.job);
    });
    jobs.set(key, stored);
    return answer({ job: stored.job });
  });

  get("/api/ocr/jobs/:id", mayUse, (context) => {
    const { job, result } = requireJob(context);
    return answer({ job, result });
  });

  withoutTransaction.get("/api/ocr/jobs/:id/export-word", mayUse, async (context) => {
    const { job, result } = requireJob(context);
    // The job exists but has no layout while it waits or is being read, and after a failure: that
    // is a 409, not the 404 of an unknown job.
    const { layout } = orRefuse(result, "Ce job OCR n’a pas de résultat à exporter.", "invalidState", 409);
    const pages = layout.pages.map(({ text }) => text);
    const file = await runInChildProcess("writeWordFile", pages, turnOf(context));
    // `filename*` takes a percent-encoded UTF-8 name: "Reçu (1).docx" becomes
    // "Re%C3%A7u%20%281%29.docx".
    return context.reply
      .type(wordMediaType)
      .header("content-disposition", `attachment; filename*=UTF-8''${encodeName(ocrOutputName(job.filename, "docx"))}`)
      .send(file);
  });
};

/** A header's parameter also reserves these four characters, which `encodeURIComponent` leaves. */
const encodeName = (name: string) =>
  encodeURIComponent(name).replace(/['()*]/g, (character) => `%${character.charCodeAt(0).toString(16)}`);
