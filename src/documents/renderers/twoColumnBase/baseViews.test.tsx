/*
 * Builds a document definition for several CV models and compares the text of its atoms, column by
 * column. columnTexts renders each atom to static markup, parses it and keeps the text content, so
 * neighbouring elements run together without a space, as in "Poste2022Lieu - Ville". A layout
 * passed by a test is spread over the default one, which lets it add placements and keep the
 * section titles.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { createTasmioDocumentDefinition } from "@/documents/model/createTasmioDocumentDefinition";
import type { StoredCv } from "@/documents/records/cv";

/** The texts of the atoms, column by column. */
const columnTexts = (modelCv: string, content: Record<string, unknown>, layout?: StoredCv["layout"]) =>
  createTasmioDocumentDefinition({
    modelCv,
    content,
    layout: {
      titresSections: { infos: "Infos", profil: "Profil", experiences: "Postes", langues: "Langues" },
      ...layout,
    },
    render: { titles: { numberingStyle: "numeric" }, languages: { format: "text" } },
  }).columns.map((atoms) =>
    atoms.map(
      ({ element }) => new DOMParser().parseFromString(renderToStaticMarkup(element), "text/html").body.textContent,
    ),
  );

/**
 * The start has a month but no year, so the expected period is just "2022".
 */
const content = {
  nom: "Rabe",
  prenom: "Aina",
  titre: "Comptable",
  email: "a@b.mg",
  profil: "Moi",
  experiences: [{ titre: "Poste", lieu: "Lieu", ville: "Ville", debutMois: "03", finAnnee: "2022" }],
};

// Numbers don't have to follow the columns: in "rubis" the profile is 1 in the second column and
// the jobs are 2 in the first. Contact rows drawn without a title, as in "rubis" and "studio",
// take no number.
test.each([
  [
    "rubis",
    [
      ["2. Postes", "PosteLieu - Ville | 2022"],
      ["1. ProfilMoi", "a@b.mg"],
    ],
  ],
  [
    "diagonal",
    [
      ["1. Infos", "a@b.mg"],
      ["AinaRabeComptable", "2. Profil", "Moi", "3. Postes", "PosteLieu - Ville | 2022"],
    ],
  ],
  [
    "prisme",
    [
      ["1. Profil", "Moi", "2. Infos", "a@b.mg"],
      ["3. Postes", "Poste2022Lieu - Ville"],
    ],
  ],
  ["azur", [["1. Profil", "Moi"], ["2. Infos", "a@b.mg"], [], ["3. Postes", "Poste2022Lieu - Ville"]]],
  [
    "nocturne",
    [
      ["Aina RabeComptable", "1. Infos", "a@b.mg"],
      ["2. Profil", "Moi", "3. Postes", "Poste2022Lieu - Ville"],
    ],
  ],
  ["studio", [["a@b.mg"], ["Rabe AinaComptable", "1. Profil", "Moi", "2. Postes", "Poste2022LieuVille"]]],
])("%s places and numbers its sections", (model, columns) => {
  expect(columnTexts(model, content)).toEqual(columns);
});

test("azur keeps the profile and the contact rows in its band, whatever their placement", () => {
  const placementSections = { profil: "rightAtoms", infos: "leftAtoms", experiences: "leftAtoms" } as const;

  // The jobs move to the third column, which leaves the fourth empty: its first atom is undefined.
  expect(columnTexts("azur", content, { placementSections }).map(([title]) => title)).toEqual([
    "1. Profil",
    "2. Infos",
    "3. Postes",
    undefined,
  ]);
});

test("prisme reads a missing language level as 0, and refuses an unreadable one", () => {
  const langues = [{ nom: "A" }, { nom: "B", niveau: null }, { nom: "C", niveau: "" }];

  // Level 0 adds no text, so each atom holds the name alone.
  expect(columnTexts("prisme", { langues })[0]).toEqual(["1. Langues", "A", "B", "C"]);
  // The call is wrapped in a function so that expect can catch what it throws.
  expect(() => columnTexts("prisme", { langues: [{ nom: "Anglais", niveau: "bon" }] })).toThrow(
    "Le niveau de langue Anglais est invalide.",
  );
});
