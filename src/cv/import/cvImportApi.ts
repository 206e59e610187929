/*
 * Carries each server call of an import: queueing a file, asking for a notification, deleting a
 * job, saving the CV, and the public import that answers as a live stream. The workspace calls
 * share one path: request puts the init through withTimeLimit and sends it for the given espaceId,
 * then readData checks the status and the envelope and returns its data for the caller to parse.
 * The public import takes another path, because its successful answer is a series of events, and
 * it uses readData for refusals only. Failures reach the caller as thrown errors with French
 * messages.
 */
import * as v from "valibot";
import { authenticatedEspaceFetch } from "@/core/api/apiClient";
import { formBody } from "@/core/api/formBody";
import { type ApiRequestInit, create, createOnce, remove } from "@/core/api/requestInits";
import { errorIn } from "@/core/api/transport/apiAnswer";
import { sendApiRequest } from "@/core/api/transport/sendApiRequest";
import { withTimeLimit } from "@/core/api/transport/withTimeLimit";
import { plainObject } from "@/core/records/answers";
import { parseId } from "@/core/records/parseId";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Cv } from "@/documents/records/cv";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { type CvImportKind, type CvImportLanguage, parseCvImportResult } from "../records/cvImport";
import { parseCvImportJob, percentage } from "../records/cvImportJob";

/**
 * Thrown for an answer whose HTTP status is not a success. It keeps the status and the parsed
 * body, so a caller can tell a refusal by the server from an unreadable or malformed answer, which
 * throws a plain Error.
 */
export class TasmioImportJobApiError extends Error {
  override readonly name = "TasmioImportJobApiError";

  constructor(
    message: string,
    readonly status: number,
    readonly payload: unknown,
  ) {
    super(message);
  }
}

type CvImportUpload = { file: File; lang: CvImportLanguage; kind: CvImportKind };

/**
 * notJson and refused are beginnings to which readData adds a detail, while malformed and notOk
 * are whole sentences. creationTexts must have the same keys, since readData takes either set.
 */
const importTexts = {
  notJson: "Réponse JSON import Tasmio invalide",
  refused: "Erreur import Tasmio",
  malformed: "Réponse API import Tasmio invalide.",
  notOk: "Réponse API import Tasmio non validée.",
};
const creationTexts = {
  notJson: "Réponse JSON Tasmio invalide",
  refused: "Création CV échouée",
  malformed: "Réponse création CV invalide.",
  notOk: "Réponse création CV invalide.",
};

/**
 * The body is parsed before the status is looked at, because a refusal carries its message there.
 * A refusal whose body isn't JSON therefore ends as the plain notJson error, without a status.
 */
const readData = async (answer: Response, texts = importTexts) => {
  const body: unknown = await answer.json().catch((error: unknown) => {
    throw new Error(`${texts.notJson} : ${getErrorMessage(error, "contenu illisible")}`);
  });
  // JSON that is no plain object becomes an empty record, so the lookups below find undefined
  // instead of failing. In a successful answer it then stops at the key check as malformed.
  const fields = isPlainObject(body) ? body : {};
  if (!answer.ok) {
    // The first text wins, so a detail that is a list or an object is passed over. With no text at
    // all, a 502 reads "Erreur import Tasmio : HTTP 502".
    const message = [errorIn(body).message, fields.message, fields.detail].find((text) => typeof text === "string");
    throw new TasmioImportJobApiError(message ?? `${texts.refused} : HTTP ${answer.status}`, answer.status, body);
  }
  // The envelope must have exactly these two keys, in whatever order: { ok, data } sorts to
  // "data,ok" and passes, while an additional "meta" gives "data,meta,ok" and is refused. A field
  // added by the server at this level would break each call that comes through here.
  if (Object.keys(fields).sort().join() !== "data,ok") throw new Error(texts.malformed);
  if (fields.ok !== true) throw new Error(texts.notOk);
  return fields.data;
};

/** The import reports its own failures and recovers from them: the outage screen would hide its dialog. */
const inDialog = (init: RequestInit): ApiRequestInit => ({ ...init, keepsPageShown: true });

/** Names its workspace: an import stays in the one where it began, whichever is active by now. */
const request = (espaceId: number, path: string, init: RequestInit, texts = importTexts) =>
  withTimeLimit(inDialog(init), async (timed) =>
    readData(await authenticatedEspaceFetch(path, espaceId, timed), texts),
  );

/**
 * Encoding keeps the id within one path segment: "a/b" becomes "a%2Fb" and can't point to another
 * route.
 */
const jobPath = (importId: string) => `/api/tasmio/import/jobs/${encodeURIComponent(importId)}`;

/**
 * The caller picks the id before the upload and sends it as a header; the job in the answer is
 * then parsed against that same id. The headers key follows the spread, so it replaces any headers
 * that create returned.
 */
export const enqueueCvImportJob = async (espaceId: number, importId: string, { file, lang, kind }: CvImportUpload) => {
  const init = { ...create(formBody({ file })), headers: { "x-tasmio-import-id": importId } };
  const data = await request(espaceId, `/api/tasmio/import?lang=${lang}&kind=${kind}`, init);
  if (!isPlainObject(data)) throw new Error("Réponse de mise en file d’import Tasmio invalide.");
  return parseCvImportJob(data.job, importId);
};

/**
 * Resolves to the envelope's data unparsed, as the deletion below does. A refusal still rejects.
 */
export const notifyCvImportJob = (espaceId: number, importId: string) =>
  request(espaceId, `${jobPath(importId)}/notify`, create());

export const deleteCvImportJob = (espaceId: number, importId: string) => request(espaceId, jobPath(importId), remove);

/**
 * The import's id goes into createOnce, so a repeated save of one import is sent under the same
 * id. String lets parseId take an id that came as a number or as text.
 */
export const saveImportedCv = async (espaceId: number, cv: Cv, importId: string) => {
  const data = await request(espaceId, "/tasmio/enregistrement_cv", createOnce(cv, importId), creationTexts);
  if (!isPlainObject(data)) throw new Error(creationTexts.malformed);
  const id = parseId(String(data.id));
  if (id === null) throw new Error("Création CV échouée : id manquant.");
  return id;
};

/** The import of a person without a workspace: it lives as long as this request. */
export const streamPublicCvImport = async (
  { file, lang, kind }: CvImportUpload,
  onProgress: (progress: number) => void,
) => {
  const path = `/api/tasmio/import/public?lang=${lang}&kind=${kind}`;
  // Sent without withTimeLimit, unlike the workspace calls: the body stays open for as long as
  // events arrive.
  const answer = await sendApiRequest(path, "omit", null, inDialog(create(formBody({ file }))));
  // This always throws for a refused answer, with the server's message if it has one, so a refusal
  // never gets to the stream below.
  if (!answer.ok) await readData(answer);
  if (!answer.body) throw new Error("Le flux d’import est absent.");

  // Leaving this loop by return or throw also closes the generator, whose finally block cancels
  // the stream. Events that follow a result are not read.
  for await (const event of serverSentEvents(answer.body)) {
    if (event.type === "result") {
      const result = parseCvImportResult(event.result);
      // A result of another kind is refused here, before it can be handled as the kind that was
      // asked for.
      if (result.kind !== kind) throw new Error("Type du document importé incohérent.");
      return result;
    }
    if (event.type === "error" && typeof event.message === "string") throw new Error(event.message);
    // Whatever is left must be valid progress. An unknown event type, or an error event without a
    // text, ends the import here too, so the server can't add a type without a change to this
    // loop.
    if (event.type !== "progress" || !v.is(percentage, event.progress))
      throw new Error("Progression d’import invalide.");
    onProgress(event.progress);
  }
  // Reached when the events end before a result or an error, which includes a lost connection.
  throw new Error("L’importation a été interrompue. Relancez le traitement à partir du fichier sélectionné.");
};

const jsonObject = v.pipe(v.string(), v.parseJson(), plainObject);

/** A connection that breaks ends the events as an early end does. */
async function* serverSentEvents(body: ReadableStream<Uint8Array>) {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  // Text after the last blank line, possibly half an event. If a chunk ends in 'data:
  // {"type":"pro', that piece waits here and is joined to the next chunk. When a chunk ends
  // exactly on a blank line, the remainder is "".
  let incomplete = "";
  try {
    for (;;) {
      const chunk = await reader.read().catch(() => null);
      // An event counts only once its blank line has arrived: text still in incomplete at the end
      // is dropped.
      if (!chunk || chunk.done) return;
      // The stream option holds back a character cut between two chunks. The two UTF-8 bytes of
      // "é" would otherwise decode to replacement characters.
      const events = (incomplete + decoder.decode(chunk.value, { stream: true })).split("\n\n");
      incomplete = events.pop() ?? "";
      // Blocks that don't start with "data: ", such as keep-alive comments, are skipped in
      // silence, whereas a data block that isn't a JSON object throws.
      for (const event of events.filter((text) => text.startsWith("data: "))) {
        const parsed = v.safeParse(jsonObject, event.slice("data: ".length));
        if (!parsed.success) throw new Error("Événement d’import invalide.");
        yield parsed.output;
      }
    }
  } finally {
    // Cancelling must come before releaseLock, because a released reader can no longer cancel its
    // stream. A failed cancel is swallowed so that it doesn't replace the error that led here.
    await reader.cancel().catch(() => {});
    reader.releaseLock();
  }
}
