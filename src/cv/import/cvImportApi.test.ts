/*
 * Checks how the API module reads a streamed import and an upload's answer, with `fetch` replaced
 * by a prepared response. The stream tests go through `readStream`, while the upload tests give
 * `answerWith` a JSON body and a status.
 */
import { afterEach, expect, test, vi } from "vitest";
import { enqueueCvImportJob, streamPublicCvImport } from "./cvImportApi";

const upload = { file: new File(["%PDF"], "lettre.pdf"), lang: "fr", kind: "lettre" } as const;
/**
 * Has no closing blank line, so a test can use it as it stands for an event cut off by the end of
 * the stream.
 */
const letter = 'data: {"type":"result","result":{"kind":"lettre","contenu":{"objet":"Été"}}}';

const answerWith = (answer: Response) => {
  vi.stubEnv("NEXT_PUBLIC_API_URL", "https://api.test");
  vi.stubGlobal("fetch", async () => answer);
};
// Puts back the real `fetch` and environment after each test.
afterEach(() => void vi.unstubAllGlobals().unstubAllEnvs());

/** One byte a chunk, which cuts every event and every accented letter. */
const readStream = (text: string, onProgress = vi.fn()) => {
  const body = new ReadableStream({
    start: (stream) => {
      for (const byte of new TextEncoder().encode(text)) stream.enqueue(Uint8Array.of(byte));
      stream.close();
    },
  });
  answerWith(new Response(body));
  return streamPublicCvImport(upload, onProgress);
};

test("the stream gives its progress and its result, and skips comments", async () => {
  const onProgress = vi.fn();
  const text = `: ping\n\ndata: {"type":"progress","progress":40}\n\n${letter}\n\n`;
  expect(await readStream(text, onProgress)).toEqual({ kind: "lettre", contenu: { objet: "Été" } });
  expect(onProgress.mock.calls).toEqual([[40]]);
});

// In the third row the event is complete, but its kind is "demande" while the upload asked for
// "lettre".
test.for([
  ['data: {"type":"error","message":"Échec"}\n\n', /^Échec$/],
  [letter, /^L’importation a été interrompue/],
  [`${letter.replace("lettre", "demande")}\n\n`, /^Type du document importé incohérent/],
  ['data: {"type":"progress","progress":101}\n\n', /^Progression d’import invalide/],
  ["data: [1]\n\n", /^Événement d’import invalide/],
] as const)("the stream %s fails", ([text, message]) => expect(readStream(text)).rejects.toThrow(message));

// The first job answers "b" to an upload made as "a". For the 413, the nested error message wins
// over `detail`; the 502 has an empty body, so its text is built from the status.
test.for([
  [
    200,
    { ok: true, data: { job: { jobType: "importCv", jobId: "b" } } },
    "Identifiant du job d’import Tasmio incohérent.",
  ],
  [200, { ok: true, data: {}, more: 1 }, "Réponse API import Tasmio invalide."],
  [413, { error: { message: "Trop lourd." }, detail: "autre" }, "Trop lourd."],
  [502, {}, "Erreur import Tasmio : HTTP 502"],
] as const)("an upload answered %i %j fails", async ([status, body, message]) => {
  answerWith(Response.json(body, { status }));
  await expect(enqueueCvImportJob(1, "a", upload)).rejects.toThrow(message);
});
