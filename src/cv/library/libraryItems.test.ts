import { stubLocalStorage } from "@tests/helpers/components/stubLocalStorage";
import { afterEach, expect, test, vi } from "vitest";
import { createDocumentWithoutCv } from "@/documents/records/createDocument";
import type { StoredCv } from "@/documents/records/cv";
import type { TasmioDocumentContent, TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { sampleCv } from "@/documents/samples/cvSamples";
import { createLocalCvDraft, listLocalCvDrafts } from "../drafts/localCvDrafts";
import {
  buildLibraryItems,
  filterLibraryItems,
  libraryItemTitle,
  parseLibraryLocalCvs,
  sortLibraryItems,
} from "./libraryItems";
import { deleteLibraryItem } from "./useLibrary";

afterEach(() => void vi.unstubAllGlobals());

const letter = (type: TasmioDocumentType, contenu: Partial<TasmioDocumentContent>) => {
  const draft = createDocumentWithoutCv(type, "classique", "Brouillon");
  const stamp = { documentId: 1, espaceId: 1, dateCreation: "", dateModification: "2026-02-01T00:00:00Z" };
  return { id: 1, document: { ...draft, ...stamp, contenu: { ...draft.contenu, ...contenu } } };
};

test("cards are titled by what their document holds", () => {
  const contents: StoredCv["content"][] = [
    { prenom: " Lova ", nom: "Rabe", titre: " Comptable " },
    { nom: "Rabe", titre: " " },
    { titre: "Comptable" },
    {},
  ];
  const cvs = buildLibraryItems(
    contents.map((content, id) => ({ id, content })),
    [],
  );
  expect(cvs.map(libraryItemTitle)).toEqual(["Lova Rabe · Comptable", "CV de Rabe", "Comptable", "CV sans titre"]);

  const letters = [letter("demande", { expediteurNom: " Lova \n Rabe" }), letter("lettre", { expediteurNom: "  " })];
  expect(buildLibraryItems([], letters).map(libraryItemTitle)).toEqual([
    "Demande de Lova Rabe",
    "Lettre de motivation",
  ]);
});

test("an undated document comes last, and doesn't disorder the dated ones", () => {
  const cvs = [{ id: 1, dateModification: "2026-01-01T00:00:00Z" }, { id: 2 }, { id: 3, dateCreation: "2026-03-01" }];
  const keys = sortLibraryItems(buildLibraryItems(cvs, [letter("lettre", {})])).map(({ key }) => key);
  expect(keys).toEqual(["cv-3", "document-1", "cv-1", "cv-2"]);
});

test.for([
  [" TOAMASINA ", [], ["cv", "lettre"]],
  ["toamasina", ["lettre", "demande"], ["lettre"]],
  ["", ["demande"], ["demande"]],
  ["cv", [], ["cv"]],
  ["Majunga", [], []],
] as const)("the search %j among %j shows %j", ([search, kinds, shown]) => {
  const letters = [letter("lettre", { destinataireEntreprise: "Port de Toamasina" }), letter("demande", {})];
  const items = buildLibraryItems([{ id: 1, content: { ville: "Toamasina" } }], letters);
  expect(filterLibraryItems(items, search, kinds).map(({ kind }) => kind)).toEqual(shown);
});

test("a local draft is listed, and deleted without a workspace", async () => {
  stubLocalStorage();
  const { id } = createLocalCvDraft(sampleCv("rubis", "short"));
  const items = buildLibraryItems(parseLibraryLocalCvs(listLocalCvDrafts()), []);
  expect(items).toMatchObject([{ cv: { id, modelCv: "rubis" } }]);
  await Promise.all(items.map(deleteLibraryItem));
  expect(listLocalCvDrafts()).toEqual([]);
});
