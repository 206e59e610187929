import { json, pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { activeEspaceUpload, setActiveEspaceId } from "@/core/api/activeEspace";
import { ocrApi, parseOcrWordFilename } from "./ocrApi";
import { wordMediaType } from "./records/ocrJob";

vi.mock("@/core/api/activeEspace", { spy: true });
beforeEach(() => setActiveEspaceId(1));
afterEach(() => void vi.unstubAllGlobals());

test.for([
  ["attachment; FILENAME*=utf-8''relev%C3%A9.docx; size=3", "relevé.docx"],
  ['attachment; filename="bail; annexe.docx"', "bail; annexe.docx"],
  ['attachment; filename="100% net.docx"', "100% net.docx"],
  ["attachment; filename=..%2Fa%5Cbail.docx", "bail.docx"],
] as const)("the Word file of %s is named %s", ([header, name]) => {
  expect(parseOcrWordFilename(header)).toBe(name);
});

test.for([
  [{ "content-type": "text/html" }, "Content-Type Word OCR invalide."],
  [{ "content-type": `${wordMediaType.toUpperCase()} ; x=1` }, "Content-Disposition manquant pour export Word OCR."],
  [{ "content-type": wordMediaType, "content-disposition": "attachment" }, "Nom du fichier Word OCR manquant."],
  [{ "content-type": wordMediaType, "content-disposition": "filename=a%2F%20" }, "Nom du fichier Word OCR invalide."],
] as const)("a Word export with %o is refused", async ([headers, message]) => {
  stubPlatform(() => new Response("PK", { headers }));
  await expect(ocrApi.exportWord("a")).rejects.toThrow(message);
});

test("a job's id is trimmed and encoded, and a blank one sends nothing", async () => {
  const requests = stubPlatform(() => success(null));
  await expect(ocrApi.documentJob("  ")).rejects.toThrow("Identifiant du job OCR manquant.");
  expect(await ocrApi.documentJob(" a/b ")).toBeNull();
  expect(requests.map(pathOf)).toEqual(["/api/ocr/jobs/a%2Fb"]);
});

test.for([
  [json(404, { error: "Expiré." }), { message: "Expiré.", status: 404, data: { error: "Expiré." } }],
  [refusal(413, "invalidPayload"), { message: "Erreur HTTP 413" }],
  [new Response("<html>"), { message: "Réponse API OCR invalide." }],
  [json(200, { ok: 1, data: {} }), { message: "La réponse API OCR n’a pas été validée." }],
  [json(200, { ok: true }), { message: "Les données de la réponse API OCR sont manquantes." }],
] as const)("a bad answer to a read is worded (%#)", async ([answer, error]) => {
  stubPlatform(() => answer);
  await expect(ocrApi.documentJob("a")).rejects.toMatchObject(error);
});

const accepted = (jobId: string, profile: string) => JSON.stringify({ ok: true, data: { job: { jobId, profile } } });

test.for([
  [400, '{"error":{},"detail":"Trop flou."}', "Trop flou."],
  [502, "<html>", "Réponse d’envoi OCR invalide."],
  [200, '{"ok":true,"data":{"job":[]}}', "Job OCR manquant."],
  [200, accepted("b", "cv"), "L’identifiant du job OCR ne correspond pas."],
  [200, accepted("a", "text"), "Le profil du job OCR ne correspond pas."],
] as const)("an upload answered %i %s fails", async ([status, responseText, message]) => {
  vi.mocked(activeEspaceUpload).mockResolvedValue({ status, responseText });
  await expect(ocrApi.enqueueDocument(new File(["x"], "a.png"), "fr", "cv", " a ", () => {})).rejects.toThrow(message);
});
