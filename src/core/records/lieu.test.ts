import { expect, test } from "vitest";
import { lieuInputSchema } from "./espaceInputs";
import { parseInput } from "./inputs";
import { lieuTypes, parseLieux } from "./lieu";

const input = {
  typeLieu: lieuTypes[0],
  nom: " Boutique ",
  code: null,
  adresse: null,
  adresseLigne2: null,
  codePostal: null,
  villeId: null,
  ville: null,
  region: null,
  pays: null,
  paysCode: "MG",
  latitude: -18.9,
  longitude: 47.5,
  fuseauHoraire: null,
  responsableNom: null,
  telephone: null,
  description: "",
  parentId: null,
  responsableUtilisateurId: null,
};

test("a place is sent with its texts trimmed", () =>
  expect(parseInput(lieuInputSchema, { ...input, siegeLegal: false })).toEqual({
    ...input,
    nom: "Boutique",
    siegeLegal: false,
  }));

test.each([
  [{ nom: " ", paysCode: "mg" }, ["nom", "paysCode"]],
  [{ principal: false }, ["principal"]],
  [{ archiveLe: null }, ["archiveLe"]],
  [{ longitude: null }, ["latitude"]],
  [{ latitude: Number.NaN }, ["latitude"]],
])("a place with %j names its fields at fault", (changes, fields) => {
  const parse = () => parseInput(lieuInputSchema, { ...input, ...changes });
  expect(parse).toThrow(
    expect.objectContaining({ fieldErrors: Object.fromEntries(fields.map((name) => [name, [expect.any(String)]])) }),
  );
});

test("the places received must be a list", () =>
  expect(() => parseLieux({})).toThrow("La liste des lieux reçue est invalide."));
