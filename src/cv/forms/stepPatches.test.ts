/*
 * Checks that edits made beside the preview reach the stored CV intact, and that two small list
 * helpers answer rightly. The edit tests go through `editInPlace`, which follows a stored CV into
 * step data, through one edit, and back into the stored record. The remaining tests call their
 * helper directly with tables of inputs and expected results.
 */
import { expect, test } from "vitest";
import { defaultCvContent } from "@/documents/records/cv";
import { collectCustomFields } from "@/documents/renderers/shared/infoRows";
import { changeCustomField, removeCustomField } from "./customFields";
import type { CvStepData, StepDataUpdater } from "./cvStepData";
import { itemSummary } from "./sections/itemForms";
import { openPositionAfterRemoval } from "./sections/listItems";
import { stepDataToCvContent, stepDataToSectionPatch } from "./stepPatches";

/**
 * The patch is spread over the full content, so a key that the patch lacks keeps its former value.
 * That is how a forgotten emptied field would show up here.
 */
const editInPlace = (section: string, stored: CvStepData, edit: StepDataUpdater) => {
  const content = { ...defaultCvContent, ...stored };
  return { ...content, ...stepDataToSectionPatch(section, edit(stepDataToCvContent(section, content))) };
};

test.for<[string, StepDataUpdater, string[]]>([
  ["another field changes", (data) => ({ ...data, nom: "Rabe" }), ["Site : a.mg", "Visa : B2"]],
  ["it is emptied", (data) => changeCustomField(data, "custom_2", { value: "" }), ["Site : a.mg"]],
  ["it is removed", (data) => removeCustomField(data, "custom_2"), ["Site : a.mg"]],
  [
    "it loses its label",
    (data) => changeCustomField(data, "custom_2", { label: "" }),
    ["Site : a.mg", "Champ personnalisé : B2"],
  ],
])("a custom field, stored as an entry or as flat keys, prints rightly after %s", ([, edit, printed]) => {
  // The second entry is blank while its text sits in the flat keys, so "Visa : B2" prints only if
  // both forms are read together.
  const champsPersonnalises = [
    { id: "custom_1", label: "Site", value: "a.mg" },
    { id: "custom_2", label: "", value: "" },
  ];
  const content = editInPlace("infos", { champsPersonnalises, custom_2: "B2", custom_2_label: "Visa" }, edit);
  expect(collectCustomFields(content).map(({ label, value }) => `${label} : ${value}`)).toEqual(printed);
});

test("a label emptied beside the preview stays empty in its field", () => {
  const stored = { champsPersonnalises: [{ id: "custom_1", label: "Site", value: "a.mg" }] };
  const content = editInPlace("infos", stored, (data) => changeCustomField(data, "custom_1", { label: "" }));
  expect(stepDataToCvContent("infos", content).champsPersonnalises).toMatchObject([{ label: "", value: "a.mg" }]);
});

test("an edit in place saves an emptied field, and keeps keys and lists of older records", () => {
  expect(editInPlace("infos", { sexe: "Féminin" }, (data) => ({ ...data, sexe: "" })).sexe).toBe("");
  // The list is stored as JSON text. `mention` is no default key and must survive, while `ville`
  // and `finAujourdHui` are filled in.
  const stored = Object.fromEntries([["diplomes", '[{"titre":"Licence","mention":"Bien"}]']]);
  expect(editInPlace("diplomes", stored, (data) => data).diplomes).toMatchObject([
    { titre: "Licence", mention: "Bien", ville: "", finAujourdHui: false },
  ]);
});

// Columns are open row, removed row, count before removal, and expected row. Removing the last of
// three while it is open gives min(2, 3 - 2) = 1.
test.for([
  [1, 1, 3, 1],
  [2, 2, 3, 1],
  [1, 2, 3, 1],
  [2, 0, 3, 1],
  [null, 0, 3, null],
  [null, 0, 1, 0],
] as const)("with row %s open, removing row %s of %s leaves %s open", ([open, removed, count, expected]) => {
  expect(openPositionAfterRemoval(open, removed, count)).toBe(expected);
});

// The position passed is zero-based, so a blank title at position 1 is called entry 2.
test.for([
  [{ debutAnnee: "2021", finAujourdHui: true }, "2021 - Aujourd’hui"],
  [{ titre: " Prix ", dateMois: "03", dateAnnee: "2020" }, "Prix - 03/2020"],
  [{ titre: " " }, "Nouvelle entrée 2"],
] as const)("a closed row sums up %j", ([item, summary]) => {
  expect(itemSummary(["titre"], item, 1)).toBe(summary);
});
