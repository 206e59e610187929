/*
 * Checks the letter editor without its page: loading, saving, AI drafting and drafts on the
 * device. The open helper builds an editor for an id, loads it and returns readers of its state
 * and save status beside its actions. The platform is a stub that answers from a script or from a
 * variable standing for the stored letter, and local storage is stubbed as well. Opening the same
 * id again acts as a fresh visit, since the new editor knows only what was stored.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubLocalStorage } from "@tests/helpers/components/stubLocalStorage";
import { beforeEach, expect, test, vi } from "vitest";
import { setActiveEspaceId } from "@/core/api/activeEspace";
import { createDocumentWithoutCv } from "@/documents/records/createDocument";
import { createLocalDocumentDraft, deleteLocalDocumentDraft } from "../drafts/localDocumentDrafts";
import { createLetterEditor } from "./createLetterEditor";
import type { LetterId } from "./letterAddress";

const letter = createDocumentWithoutCv("lettre", "classique", "Lettre");
const saved = { ...letter, documentId: 5, espaceId: 1, dateCreation: "", dateModification: "" };

/**
 * Load is awaited before anything is returned, so a test starts from a letter that is loaded or
 * has failed to load.
 */
const open = async (id: LetterId | null) => {
  const wrongTypeMessages = { draft: "Autre brouillon.", saved: "Autre document." };
  const options = { owner: null, type: "lettre", id, localOnly: true, wrongTypeMessages } as const;
  const { store, autosave, load, actions } = createLetterEditor(options);
  await load();
  const rename = (titre: string) => actions.updateDocument((document) => ({ ...document, titre }));
  return { state: store.get, status: autosave.status.get, rename, ...actions };
};

// Each test starts in workspace 1 with its own stubbed storage. Console errors are silenced
// because several tests provoke failures on purpose.
beforeEach(() => {
  setActiveEspaceId(1);
  stubLocalStorage();
  vi.spyOn(console, "error").mockImplementation(() => {});
});

test("a refused save keeps the text, and goes again to the letter's own workspace", async () => {
  const answers = [refusal(500, "internalError", "Panne.")];
  // The method is tested before the shift, so the load doesn't use up the refusal. The first PUT
  // is refused, and the next one finds the list empty and succeeds.
  const requests = stubPlatform(({ method }) => (method === "PUT" && answers.shift()) || success(saved));
  const editor = await open(5);
  editor.rename("Candidature");
  // The caller gets a general message, while the status keeps the platform's own "Panne.".
  await expect(editor.flushSave()).rejects.toThrow("Impossible d’enregistrer le document avant la suggestion.");
  expect(editor.status().error).toMatchObject({ message: "Panne." });

  // The user moves to workspace 2 before the retry. Both writes must still name workspace 1, where
  // the letter belongs.
  setActiveEspaceId(2);
  await editor.flushSave();
  const writes = requests.filter(({ method }) => method === "PUT");
  expect(writes.map((request) => `${pathOf(request)} in ${request.headers.get("x-espace-id")}`)).toEqual([
    "/api/tasmio/documents/5 in 1",
    "/api/tasmio/documents/5 in 1",
  ]);
  const { modele, contenu, apparence } = letter;
  // The second write carries the new title, so the refusal lost nothing. Only the four editable
  // parts are sent, without the id or the dates.
  expect(await writes[1]?.json()).toEqual({ titre: "Candidature", modele, contenu, apparence });
  expect(editor.status().error).toBeNull();
});

// Three loads in turn: the first is refused, the second brings a "demande" where a "lettre" was
// asked for, and the third succeeds. The first two leave the document null, so there is nothing to
// edit; the last also clears the error.
test("a letter that failed to load can't be edited, and loads on a retry", async () => {
  const answers = [refusal(500, "internalError", "Panne."), success({ ...saved, type: "demande" })];
  stubPlatform(() => answers.shift() ?? success(saved));
  const editor = await open(5);
  expect(editor.state()).toMatchObject({ document: null, loading: false, loadError: "Panne." });
  expect(() => editor.rename("Lettre")).toThrow("Le document à modifier est absent.");

  await editor.reload();
  expect(editor.state()).toMatchObject({ document: null, loadError: "Autre document." });
  await editor.reload();
  expect(editor.state()).toMatchObject({ document: saved, loadError: null });
});

// A drafting answer may come twice. The first draft fills three texts; the user then adds an
// address and empties the conclusion, and both changes must reach the platform before the same
// answer is repeated.
test("the assistant's letter loses what is deleted from it, and its repeated answer nothing that was typed since", async () => {
  const texts = { destinataireEntreprise: "Bazar Be", corps: "Mes atouts.", conclusion: "À bientôt." };
  const drafted = { ...saved, contenu: { ...saved.contenu, ...texts } };
  let stored = saved;
  stubPlatform(async (request) => {
    // A write replaces the whole content, so a text emptied in the editor is emptied in the stored
    // letter too.
    if (request.method === "PUT") stored = { ...stored, ...(await request.json()) };
    if (request.method !== "POST") return success(stored);
    // Asked again after a lost answer, the platform repeats it and stores nothing.
    if (stored === saved) stored = drafted;
    return success({ document: drafted });
  });
  const editor = await open(5);
  const details = { entrepriseCible: "Bazar Be", secteurCible: "", motivation: "", elementsAValoriser: "" };
  const contexteCandidature = { objectif: "emploi", ton: "naturel", ...details } as const;
  const draft = () => editor.draftFromCv({ cvId: 1, emploiRecherche: "Vendeuse", contexteCandidature });
  await draft();
  const corrections = { expediteurAdresse: "Tanambao", conclusion: "" };
  editor.updateDocument((document) => ({ ...document, contenu: { ...document.contenu, ...corrections } }));
  await editor.flushSave();
  const corrected = { ...drafted.contenu, ...corrections };
  // The state and the stored letter are compared together, so that a deletion visible only on
  // screen would fail the test.
  expect([editor.state().document?.contenu, stored.contenu]).toEqual([corrected, corrected]);

  await draft();
  await editor.flushSave();
  // The repeated answer fills the conclusion again, as it was empty, but the typed address stays
  // although the answer has none.
  const again = { ...corrected, conclusion: "À bientôt." };
  expect([editor.state().document?.contenu, stored.contenu]).toEqual([again, again]);
});

// Without an id nothing is loaded; createDocument supplies the id that later visits use.
test("a draft is saved on the device, until it vanishes", async () => {
  const editor = await open(null);
  const id = await editor.createDocument(letter);
  editor.rename("Candidature");
  await editor.flushSave();
  expect((await open(id)).state().document).toEqual({ ...editor.state().document, titre: "Candidature" });

  // The draft is deleted behind the open editor, so the next save has nowhere to go. The save
  // status and a new visit must both report the missing draft.
  deleteLocalDocumentDraft(String(id));
  editor.rename("Perdue");
  await expect(editor.flushSave()).rejects.toThrow();
  expect(editor.status().error).toMatchObject({ message: "Le brouillon de document TASMIO est introuvable." });
  expect((await open(id)).state().loadError).toBe("Le brouillon de document TASMIO est introuvable.");
  // A draft of another type is refused on loading, with the message meant for drafts rather than
  // the one for saved letters.
  const request = createLocalDocumentDraft({ ...letter, type: "demande" });
  expect((await open(request.id)).state().loadError).toBe("Autre brouillon.");
});
