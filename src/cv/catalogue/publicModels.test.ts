/*
 * Checks the public catalogue against the real model lists: its size, its pictures on disk, the
 * lookup by id, the titles and editor addresses, and the choice of related models.
 */
import { existsSync } from "node:fs";
import { expect, test } from "vitest";
import { findPublicModel, getPublicModelCreateHref, getRelatedPublicModels, publicModelCatalog } from "./publicModels";

/**
 * Fails the test at once on an unknown id, so the cases below can use the entry without a check.
 */
const entry = (id: string) => findPublicModel(id) ?? expect.unreachable(id);

test("each of the 23 models has its picture", () => {
  expect(publicModelCatalog).toHaveLength(23);
  // Compares the entries without a file to an empty list, so a failure names them. The path is
  // relative, so the tests must run from the project root.
  expect(publicModelCatalog.filter(({ imagePath }) => !existsSync(`public${imagePath}`))).toEqual([]);
});

// The lookup is exact: case, a type prefix and a trailing space all count. "corail" exists as a CV
// but not as a letter.
test.each(["ATS", "cv-classique", "classique ", "lettre-corail"])("%j names no model", (id) => {
  expect(findPublicModel(id)).toBeUndefined();
});

test.each([
  ["elegant", "Modèle de CV Élégant", "/espace/tasmio/assistant-cv/infos?new=1&model=elegant"],
  [
    "demande-executif",
    "Modèle de demande d’emploi Exécutif",
    "/espace/tasmio/assistant-document/demande/document?intent=create&model=executif",
  ],
])("%s has its title and opens its editor", (id, title, href) => {
  expect([entry(id).pageTitle, getPublicModelCreateHref(entry(id))]).toEqual([title, href]);
});

// "studio" is the last CV, so its neighbours start again from the top of the list. No letter has
// that style, hence the first letter and the first job request.
test.each([
  ["moderne", "corail elegant ats lettre-moderne demande-moderne"],
  ["studio", "classique moderne corail lettre-classique demande-classique"],
  ["lettre-executif", "lettre-minimaliste lettre-elegant lettre-classique classique demande-executif"],
  ["demande-minimaliste", "demande-elegant demande-classique demande-moderne classique lettre-minimaliste"],
])("the models related to %s", (id, related) => {
  expect(getRelatedPublicModels(entry(id)).map((model) => model.id)).toEqual(related.split(" "));
});
