/*
 * Checks how the place dialog’s values are filled from a suggestion, read through the schema and
 * limited in their choice of parent. The tests share one suggestion and one partly filled form,
 * and vary copies of them.
 */
import { expect, test } from "vitest";
import { parseInput } from "@/core/records/inputs";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import {
  emptyLieuForm,
  type LieuDialogValues,
  lieuDialogSchema,
  lieuDialogValues,
  possibleParents,
  withSuggestion,
} from "./lieuForm";

/**
 * The gaps are null in some fields and empty text in others; both must be read as null. Without a
 * first address line, the formatted address is used.
 */
const suggestion: LocationSuggestion = {
  placeId: "isoraka",
  name: "Isoraka",
  formattedAddress: "Isoraka, Antananarivo, Madagascar",
  addressLine1: null,
  addressLine2: "",
  postcode: null,
  city: "Antananarivo",
  region: null,
  country: "Madagascar",
  countryCode: "mg",
  latitude: -18.9131,
  longitude: 47.5214,
  timezone: "Indian/Antananarivo",
};
/**
 * The padded name shows that reading trims it. Town id 4 belongs to Antsirabe.
 */
const form = lieuDialogValues({ ...emptyLieuForm, nom: " Agence ", ville: "Antsirabe", villeId: 4 });
const read = (values: LieuDialogValues) => parseInput(lieuDialogSchema, values);

test("a suggestion with gaps can be saved, once its position is confirmed", () => {
  const filled = withSuggestion(form, suggestion);
  expect(() => read(filled)).toThrow("Confirmez les coordonnées du lieu avant de l’enregistrer.");
  expect(read({ ...filled, position: { ...filled.position, isConfirmed: true } })).toMatchObject({
    nom: "Agence",
    adresse: "Isoraka, Antananarivo, Madagascar",
    adresseLigne2: null,
    codePostal: null,
    paysCode: "MG",
    latitude: -18.9131,
    longitude: 47.5214,
  });
});

test.each([
  ["Antsirabe", 4],
  ["Antananarivo", null],
])("the id of a town is kept for the same town only: %s", (city, villeId) =>
  expect(withSuggestion(form, { ...suggestion, city }).villeId).toBe(villeId),
);

// Each row gives the form, the position text and the expected refusal, or null if it is accepted.
// The first shows that an empty position needs no confirmation.
test.each([
  [{ ...form, code: " " }, "", null],
  [form, "Isoraka", "Saisissez des coordonnées valides ou un lien Google Maps exploitable."],
  [{ ...form, nom: " " }, "", "Le nom est obligatoire."],
])("%# a form is read or refused", (typed, text, refusal) => {
  const values = { ...typed, position: { text, isConfirmed: false } };
  if (refusal) expect(() => read(values)).toThrow(refusal);
  else expect(read(values)).toStrictEqual({ ...emptyLieuForm, nom: "Agence", ville: "Antsirabe", villeId: 4 });
});

test("a place can stand neither in itself nor in what it holds", () => {
  // Places 5 and 6 stand in each other, so following their parents never reaches null; the search
  // has to end all the same. For place 1, its child 2 and grandchild 3 drop out.
  const lieux = [
    { id: 1, parentId: null },
    { id: 2, parentId: 1 },
    { id: 3, parentId: 2 },
    { id: 5, parentId: 6 },
    { id: 6, parentId: 5 },
  ];
  expect(possibleParents(lieux, 1).map(({ id }) => id)).toEqual([5, 6]);
});
