/*
 * Describes an import job as the server reports it, in full or as a live update, and checks the
 * full form against the import that was asked for. The update schema is picked from the job
 * schema, so a rule changed there holds for both. A failed check becomes one French message,
 * chosen by the field at fault.
 */
import * as v from "valibot";
import { cvImportLanguages } from "./cvImport";

const states = [
  "waiting",
  "active",
  "completed",
  "failed",
  "delayed",
  "prioritized",
  "waiting-children",
  "unknown",
] as const;

export const percentage = v.pipe(v.number(), v.minValue(0), v.maxValue(100));
/**
 * `v.number()` refuses NaN but lets Infinity through, hence the second check.
 */
const finiteNumber = v.pipe(v.number(), v.finite());

/** The fields in the order in which they are checked. */
const cvImportJob = v.object({
  jobType: v.literal("importCv"),
  jobId: v.string(),
  state: v.picklist(states),
  progress: percentage,
  filename: v.string(),
  fileSize: v.pipe(finiteNumber, v.minValue(0)),
  lang: v.picklist(cvImportLanguages),
  profile: v.literal("cv"),
  createdAt: v.string(),
  resultAvailable: v.boolean(),
  queuePosition: v.nullable(finiteNumber),
  queueTotal: v.nullable(finiteNumber),
  processedAt: v.nullable(v.string()),
  finishedAt: v.nullable(v.string()),
  failedReason: v.nullable(v.string()),
});
export type CvImportJob = v.InferOutput<typeof cvImportJob>;

/** What is read of an `ocr:job:update` event, which also reports on jobs of other types. */
export const cvImportJobUpdate = v.pick(cvImportJob, [
  "jobType",
  "jobId",
  "state",
  "progress",
  "queuePosition",
  "queueTotal",
  "createdAt",
  "failedReason",
]);
export type CvImportJobUpdate = v.InferOutput<typeof cvImportJobUpdate>;

/**
 * Keyed by the path of the faulty field. The empty key serves a value that isn't an object at all,
 * whose issue has no path.
 */
const faults: Record<string, string> = {
  "": "Job d’import Tasmio invalide.",
  jobType: "Type du job d’import Tasmio invalide.",
  jobId: "Identifiant du job d’import Tasmio incohérent.",
  state: "État du job d’import Tasmio invalide.",
  progress: "Progression du job d’import Tasmio invalide.",
  queuePosition: "Position du job d’import Tasmio invalide.",
  queueTotal: "Taille de la file d’import Tasmio invalide.",
  processedAt: "Date de traitement du job d’import Tasmio invalide.",
  finishedAt: "Date de fin du job d’import Tasmio invalide.",
  failedReason: "Erreur du job d’import Tasmio invalide.",
};

/**
 * The id must equal `importId`, so the report of another job is refused even when it is well
 * formed.
 */
export const parseCvImportJob = (value: unknown, importId: string): CvImportJob => {
  const parsed = v.safeParse(v.object({ ...cvImportJob.entries, jobId: v.literal(importId) }), value);
  if (parsed.success) return parsed.output;
  // Only the first issue counts, which is why the order of the schema's fields matters: a wrong
  // `jobType` and a `progress` of 120 together give the message for `jobType`. Fields without an
  // entry, such as `filename`, get the general message.
  throw new Error(faults[v.getDotPath(parsed.issues[0]) ?? ""] ?? "Métadonnées du job d’import Tasmio invalides.");
};
