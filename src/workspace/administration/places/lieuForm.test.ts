import { expect, test } from "vitest";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { emptyLieuForm, withSuggestion } from "./lieuForm";
import { possibleParents } from "./possibleParents";
import { readLieuForm } from "./readLieuForm";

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
const form = { ...emptyLieuForm, nom: " Agence ", ville: "Antsirabe", villeId: 4 };
const unseen = { coordinatesText: "-18.9131, 47.5214", isPositionConfirmed: false };

test("a suggestion with gaps can be saved, once its position is confirmed", () => {
  const filled = withSuggestion(form, suggestion);
  expect(() => readLieuForm(filled, unseen)).toThrow("Confirmez les coordonnées du lieu avant de l’enregistrer.");
  expect(readLieuForm(filled, { ...unseen, isPositionConfirmed: true })).toMatchObject({
    nom: "Agence",
    adresse: "Isoraka, Antananarivo, Madagascar",
    adresseLigne2: null,
    codePostal: null,
    paysCode: "MG",
  });
});

test.each([
  ["Antsirabe", 4],
  ["Antananarivo", null],
])("the id of a town is kept for the same town only: %s", (city, villeId) =>
  expect(withSuggestion(form, { ...suggestion, city }).villeId).toBe(villeId),
);

test.each([
  [{ ...form, code: " " }, "", null],
  [form, "Isoraka", "Saisissez des coordonnées valides ou un lien Google Maps exploitable."],
  [{ ...form, nom: " " }, "", "Vérifiez les informations du lieu avant de l’enregistrer."],
])("%# a form is read or refused", (typed, coordinatesText, refusal) => {
  const read = () => readLieuForm(typed, { coordinatesText, isPositionConfirmed: false });
  if (refusal) expect(read).toThrow(refusal);
  else expect(read()).toMatchObject({ code: null });
});

test("a place can stand neither in itself, nor in what it holds, nor in what is archived", () => {
  const lieux = [
    { id: 1, parentId: null, archiveLe: null },
    { id: 2, parentId: 1, archiveLe: null },
    { id: 3, parentId: 2, archiveLe: null },
    { id: 4, parentId: null, archiveLe: "2026-01-01" },
    { id: 5, parentId: 6, archiveLe: null },
    { id: 6, parentId: 5, archiveLe: null },
  ];
  expect(possibleParents(lieux, 1).map(({ id }) => id)).toEqual([5, 6]);
});
