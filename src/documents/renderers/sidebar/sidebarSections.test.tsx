/*
 * Checks the sidebar models, and the level texts of two others, through the full document
 * definition. Each case builds a small CV, renders the atoms of both columns to markup and
 * compares the texts or theme classes left in it.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { createTasmioDocumentDefinition } from "../../model/createTasmioDocumentDefinition";
import type { StoredCv } from "../../records/cv";

/** The markup of each column's atoms. */
const columnsOf = (cv: StoredCv) =>
  createTasmioDocumentDefinition(cv).columns.map((atoms) => atoms.map(({ element }) => renderToStaticMarkup(element)));

/**
 * An atom that holds only a picture becomes an empty string here, but still counts as an entry.
 */
const textsOf = (cv: StoredCv) => columnsOf(cv).map((atoms) => atoms.map((markup) => markup.replace(/<[^>]*>/g, "")));

test.each([
  ["moderne", ["a@b.mg", "Toliara", "Femme", "Ihosy"]],
  ["elegant", ["a@b.mg", "Toliara", "Ihosy", "Femme"]],
  ["corail", ["Ihosy", "Toliara", "a@b.mg", "Femme"]],
])("%s lists the contact data in its own order", (modelCv, expected) => {
  // No name is given on purpose: corail puts the identity first on the left, and slice(1) would
  // then drop it instead of the contact title.
  const content = { email: "a@b.mg", ville: "Toliara", sexe: "Femme", lieuNaissance: "Ihosy" };
  expect(textsOf({ modelCv, content })[0]?.slice(1)).toEqual(expected);
});

test("a name without contact data gives no contact title, and takes no number", () => {
  // The empty text on the left is the photo. It keeps the infos section alive without a title, so
  // the profile still gets number 1.
  const content = { nom: "Rabe", photo: "data:image/png;base64,", profil: "Texte" };
  const render = { titles: { numberingStyle: "numeric" } } as const;
  expect(textsOf({ modelCv: "moderne", content, render })).toEqual([[""], ["Rabe", "1. En bref", "Texte"]]);
});

test.each([
  ["moderne", 2, false],
  ["elegant", 2, true],
  ["timeline", 2, true],
  ["moderne", 0, true],
  ["studio", 0, true],
])("%s keeps a level of %i written in words among graphics: %s", (modelCv, niveau, isKept) => {
  const content = { langues: [{ nom: "Anglais", niveau, mode: "text" as const, text: "Lu" }] };
  // The level is the last text drawn, so the end of the joined string tells whether the words or a
  // graphic came out.
  const texts = textsOf({ modelCv, content, render: { languages: { format: "graphic" } } });
  expect(texts.flat().join().endsWith("Lu")).toBe(isKept);
});

test("elegant themes a title by its section, or else by its place in the CV", () => {
  // The profile is at index 4 of the themed list, hence rose, and projets at index 2, hence
  // champagne. The languages are not in that list, so their second place in the CV gives lavande.
  const content = { profil: "Texte", langues: [{ nom: "Anglais" }], projets: [{ titre: "Projet" }] };
  const layout = {
    ordreSection: ["profil", "langues", "projets"],
    placementSections: { langues: "rightAtoms" },
  } satisfies StoredCv["layout"];
  const themes = columnsOf({ modelCv: "elegant", content, layout })[1]
    ?.join()
    .match(/(?<=theme-)\w+/g);
  expect(themes).toEqual(["rose", "lavande", "champagne"]);
});

test("corail writes the separator of a heading only after a title", () => {
  const experiences = [{ titre: "Poste", lieu: "Usine" }, { lieu: "Atelier" }];
  expect(textsOf({ modelCv: "corail", content: { experiences } })[1]?.slice(1)).toEqual(["Poste | Usine", "Atelier"]);
});
