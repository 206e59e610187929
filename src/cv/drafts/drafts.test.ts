/*
 * Exercises both kinds of local drafts and their transfer to a workspace, against a stubbed local
 * storage and a stubbed server. The transfer tests compare the returned path, the requests sent
 * and what is left on the device, which together show that a draft disappears only after success.
 * The last test goes through a lost answer followed by a page reload.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubLocalStorage } from "@tests/helpers/components/stubLocalStorage";
import { beforeEach, expect, test, vi } from "vitest";
import { createDocumentWithoutCv } from "@/documents/records/createDocument";
import { createLocalCvDraft, getLocalCvDraft, listLocalCvDrafts, updateLocalCvDraft } from "./localCvDrafts";
import { createLocalDocumentDraft, getLocalDocumentDraft, updateLocalDocumentDraft } from "./localDocumentDrafts";
import { transferLocalDraftToWorkspace } from "./transferLocalDraftToWorkspace";

const cv = { modelCv: "ats", content: { nom: "Rabe" }, render: {}, layout: {} };
const letter = createDocumentWithoutCv("lettre", "classique", "Ma lettre");
const root = "/espace/tasmio";

// Vitest runs a function returned by beforeEach as a cleanup, so void discards whatever the stub
// returns.
beforeEach(() => void stubLocalStorage());

test("a new draft comes first, and a changed one keeps its place", () => {
  // Array elements are evaluated from left to right, so the first one is the older draft.
  const [older, newer] = [createLocalCvDraft(cv), createLocalCvDraft(cv)];
  updateLocalCvDraft(older.id, { modelCv: "rubis" });
  expect(listLocalCvDrafts()).toMatchObject([newer, { id: older.id, dataCv: { ...cv, modelCv: "rubis" } }]);
  expect(updateLocalCvDraft("local-0-x", cv)).toBeNull();
  expect(() => updateLocalDocumentDraft("local-document-x", letter)).toThrow("est introuvable");
});

test.each([
  ["{", "contiennent un JSON invalide"],
  ["{}", "La liste des brouillons TASMIO locaux est invalide."],
  ['[{"id":"local-1","dataCv":{"content":[]}}]', "Le document du brouillon TASMIO local 1 est invalide."],
])("the stored list %s is refused, and not written over", (stored, message) => {
  // Adding a draft reads the list before writing it, so the error comes while the stored text is
  // still intact.
  localStorage.setItem("rorererad_drafts", stored);
  expect(() => createLocalCvDraft(cv)).toThrow(message);
  expect(localStorage.getItem("rorererad_drafts")).toBe(stored);
});

test.each([
  ["cv", "/assistant-cv/profil?localId=ID&mode=formulaire#a", "/assistant-cv/profil?mode=formulaire&id=42#a"],
  ["cv", "/assistant-cv/infos?id=ID&mode=formulaire", "/assistant-cv/infos?id=42&mode=formulaire"],
  ["cv", "/apercu/cv/ID", "/apercu/cv/42"],
  ["letter", "/apercu/lettre/ID/", "/apercu/lettre/7"],
  ["letter", "/assistant-document/lettre/redaction?localId=ID", "/assistant-document/lettre/redaction?id=7"],
])("the %s draft of %s moves into the workspace", async (kind, path, expected) => {
  // One answer holds both ids: the CV transfer reads id, which is 42, and the document transfer
  // reads documentId, which is 7.
  const requests = stubPlatform(() => success({ id: 42, documentId: 7 }));
  // The id inside the CV data must not reach the server: the body compared below is cv without it.
  // The draft itself gets a generated id, which replaces ID in the path.
  const { id } = kind === "cv" ? createLocalCvDraft({ ...cv, id: "local-1" }) : createLocalDocumentDraft(letter);

  expect(await transferLocalDraftToWorkspace(root + path.replace("ID", id), 3)).toBe(root + expected);
  expect(requests.map(pathOf)).toEqual([`/api/tasmio/${kind === "cv" ? "enregistrement_cv" : "documents"}`]);
  expect(requests[0]?.headers.get("x-espace-id")).toBe("3");
  expect(await requests[0]?.json()).toEqual(kind === "cv" ? cv : letter);
  expect(getLocalCvDraft(id) ?? getLocalDocumentDraft(id)).toBeNull();
});

// In the second path localId wins although it names no draft, so the id next to it isn't
// considered.
test.each(["/models", "/assistant-cv/profil?localId=abc&id=local-1-x"])("%s names no draft", async (path) => {
  const requests = stubPlatform(() => success({}));
  expect(await transferLocalDraftToWorkspace(root + path, 3)).toBe(root + path);
  expect(requests).toEqual([]);
});

test.each([
  [refusal(403, "moduleAccessDenied", "Module inactif."), "Module inactif."],
  [success({ id: "42" }), "L’identifiant du CV transféré est invalide."],
])("a draft that the server didn't take stays on the device (%#)", async (answer, message) => {
  // The first answer is a refusal; the second is a success whose id is text, which the transfer
  // rejects because it wants a positive integer.
  stubPlatform(() => answer);
  const { id } = createLocalCvDraft(cv);
  await expect(transferLocalDraftToWorkspace(`${root}/apercu/cv/${id}`, 3)).rejects.toThrow(message);
  expect(getLocalCvDraft(id)).not.toBeNull();
});

test("after a lost answer and a reload the first version goes again, and what was typed since follows it", async () => {
  // Only the first request fails: afterwards the array is empty, shift gives undefined and the
  // success answer is used.
  const answers = [() => Promise.reject(new TypeError("Failed to fetch"))];
  const requests = stubPlatform(() => answers.shift()?.() ?? success({ ...cv, id: 42 }));
  const { id } = createLocalCvDraft(cv);
  await expect(transferLocalDraftToWorkspace(`${root}/apercu/cv/${id}`, 3)).rejects.toThrow();
  updateLocalCvDraft(id, { content: { nom: "Rabenja" } });
  // Clears the module cache, so the import below evaluates the modules again as a page load would.
  // What they held in memory is lost, and only what was stored can link the second try to the
  // first.
  vi.resetModules();
  const reloaded = await import("./transferLocalDraftToWorkspace");
  expect(await reloaded.transferLocalDraftToWorkspace(`${root}/apercu/cv/${id}`, 3)).toBe(`${root}/apercu/cv/42`);
  const bodies = await Promise.all(requests.map((request) => request.json()));
  // The failed creation, the same first version sent again, then the update with the text typed in
  // between.
  expect(bodies.map(({ content }) => content.nom)).toEqual(["Rabe", "Rabe", "Rabenja"]);
  const creationIds = requests.map(({ headers }) => headers.get("x-request-id"));
  // Both creations carry the same request id and the update carries none: the first id followed by
  // null must equal the ids of the second and third requests.
  expect([creationIds[0], null]).toEqual(creationIds.slice(1));
  expect(localStorage.getItem(`brevantil:tasmio:sent-draft:${id}`)).toBeNull();
});
