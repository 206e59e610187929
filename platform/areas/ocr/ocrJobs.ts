import type { Area, RouteContext } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import { untilLeft } from "@platform/core/http/requests";
import { orRefuse, Refusal } from "@platform/core/refusal";
import { type EspaceCaller, moduleScope } from "@platform/core/scopes";
import { requireReadableFile } from "@platform/reading/readDocument";
import { runInChildProcess } from "@platform/reading/runInChildProcess";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  type OcrResultLayout,
  ocrLanguages,
  ocrOutputName,
  ocrProfileValues,
  wordMediaType,
} from "@/modules/ocr/records/ocrJob";
import { createOcrQueue } from "./createOcrQueue";

/** The local reader has one model and one way of reading, whatever the language and the profile. */
const jobOptions = v.object({ lang: choice(ocrLanguages), profile: choice(ocrProfileValues) });

/** A job belongs to the person who sent it, in one workspace. */
const keyOf = ({ espace, utilisateur }: EspaceCaller, jobId: string) =>
  `${espace.espaceId}/${utilisateur.utilisateurId}/${jobId}`;

/** These routes word a refusal as `{ error: "texte" }`, yet their data has the usual envelope. */
const answer = <Data>(data: Data) => ({ ok: true, data });

export const ocrJobs: Area = ({ get, post, withoutTransaction, onClose }) => {
  const mayUse = moduleScope("ocr");
  const queue = createOcrQueue<{ layout: OcrResultLayout }>();
  onClose(queue.close);

  const requireJob = (context: RouteContext & EspaceCaller) =>
    orRefuse(queue.get(keyOf(context, context.params.id ?? "")), "Ce job OCR n’existe pas ou a expiré.");

  post("/api/ocr/jobs/documents", mayUse, (context) => {
    const { request, query, files, realtime, utilisateur, own } = context;
    const jobId = request.headers["x-ocr-job-id"];
    if (!v.is(v.pipe(v.string(), v.uuid()), jobId))
      throw new Refusal(400, "invalidHeader", "L’en-tête X-Ocr-Job-Id doit contenir un UUID.");
    const { profile } = parseInput(jobOptions, query);
    const { name, content } = requireReadableFile(files.find(({ field }) => field === "file"));

    const key = keyOf(context, jobId);
    const { job } =
      queue.get(key) ??
      queue.add(
        key,
        { jobId, profile, filename: name?.trim() || "document" },
        {
          owner: own.espaceId,
          read: async (options) => ({ layout: await runInChildProcess("readLayout", content, options) }),
          onChange: (changed) => realtime.toUser(utilisateur.utilisateurId, "ocr:job:update", changed),
        },
      );
    return answer({ job });
  });

  get("/api/ocr/jobs/:id", mayUse, (context) => answer(requireJob(context)));

  withoutTransaction.get("/api/ocr/jobs/:id/export-word", mayUse, async (context) => {
    const { job, result } = requireJob(context);
    const { layout } = orRefuse(result, "Ce job OCR n’a pas de résultat à exporter.", "invalidState", 409);
    const pages = layout.pages.map(({ text }) => text);
    const file = await runInChildProcess("writeWordFile", pages, {
      owner: context.own.espaceId,
      signal: untilLeft(context),
    });
    return context.reply
      .type(wordMediaType)
      .header("content-disposition", `attachment; filename*=UTF-8''${encodeName(ocrOutputName(job.filename, "docx"))}`)
      .send(file);
  });
};

/** A header's parameter also reserves these four characters, which `encodeURIComponent` leaves. */
const encodeName = (name: string) =>
  encodeURIComponent(name).replace(/['()*]/g, (character) => `%${character.charCodeAt(0).toString(16)}`);
