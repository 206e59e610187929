/*
 * Runs the search on the real catalogue rather than on fixtures, so a change to a model's name,
 * summary or usage can break these expectations.
 */
import { expect, test } from "vitest";
import { cvModelCatalog } from "@/documents/model/cvModelCatalog";
import { searchModelCards } from "./modelCards";

test("the CV cards have the order and the names of the editor’s picker", () => {
  expect(searchModelCards("", "cv").map(({ entry, name }) => [entry.id, name])).toEqual(
    cvModelCatalog.map(({ id, name }) => [id, name]),
  );
});

const allOf = (type: string) =>
  ["classique", "moderne", "executif", "minimaliste", "elegant"].map((model) => `${type}-${model}`);

// The rows cover capitals, accents, outer spaces, a straight apostrophe and the group filter.
// Results are compared in order, CVs before letters before job applications.
test.each([
  ["ÉLÉGANT", "", ["elegant", "lettre-elegant", "demande-elegant"]],
  [" classique ", "", ["classique", "lettre-classique", "demande-classique"]],
  ["classique", "document", ["lettre-classique", "demande-classique"]],
  ["deux colonnes", "", ["corail", "rubis", "diagonal", "nocturne", "studio"]],
  ["lettre", "", allOf("lettre")],
  ["demande d'emploi", "", allOf("demande")],
  ["lettre", "cv", []],
])("searching %j in group %j", (search, group, ids) => {
  expect(searchModelCards(search, group).map((card) => card.entry.id)).toEqual(ids);
});
