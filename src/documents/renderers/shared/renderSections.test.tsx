/*
 * Checks how stored CV data becomes printed text, from single helpers up to complete models. Some
 * tests call a helper directly; others pass a CV through createTasmioDocumentDefinition and turn
 * the element of each atom into static markup, which is compared as text or searched for a class.
 * No layout is measured here, so the results depend on the data alone.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { createTasmioDocumentDefinition } from "../../model/createTasmioDocumentDefinition";
import { cvModelIds } from "../../model/cvModelCatalog";
import { type CvContent, defaultCvContent, type StoredCv } from "../../records/cv";
import { defaultCvRender } from "../../records/cvRender";
import { normalizeCv } from "../../records/normalizeCv";
import { formatItemDateRange } from "./formatItemDateRange";
import { birthRows, collectCustomFields, withNoBreakSpaces } from "./infoRows";
import { LanguageLevelGraphic } from "./LanguageLevelGraphic";
import { pictureUrl } from "./pictures";
import { leftByDefault, renderSections } from "./renderSections";

const numbered = { titles: { numberingStyle: "numeric" } } as const;

test("numbers run across both columns, and skip a section that draws nothing", () => {
  // The profile holds only a script, so nothing of it is left to draw, and the first language has
  // no name. Only `infos` has a stored side; the other sections follow the default.
  const cv = normalizeCv({
    content: {
      email: "a@b.mg",
      profil: "<script>x</script>",
      langues: [{ nom: "" }, { nom: "Malgache" }],
      experiences: [{ titre: "Poste" }],
    },
    render: numbered,
    layout: { ordreSection: ["infos", "profil", "experiences", "langues"], placementSections: { infos: "leftAtoms" } },
  });
  // The stub views draw nothing: their keys are enough to follow the order of the atoms.
  const block = () => ({ key: "block", element: null });
  const { leftAtoms, rightAtoms } = renderSections(cv, {
    defaultSide: leftByDefault(["langues"]),
    // The numbered title serves as the key, so the assertions can read the numbers.
    title: ({ numberedTitle }) => ({ key: numberedTitle, element: null }),
    infos: (title) => [...title, block()],
    profile: block,
    custom: block,
    tag: block,
    language: block,
    item: block,
    signature: block,
  });

  // The numbers follow ordreSection, not the column: 2 goes to the right, so the left column jumps
  // from 1 to 3.
  expect(leftAtoms.map(({ key }) => key)).toEqual(["1. Contact", "block", "3. Langues", "block"]);
  // Malgache is second in the stored list but has index 0, as the nameless language before it is
  // not counted.
  expect(leftAtoms.at(-1)).toMatchObject({ section: "langues", subIndex: 0 });
  expect(rightAtoms.map(({ key }) => key)).toEqual(["2. Parcours professionnel", "block"]);
});

const markupsOf = (cv: StoredCv) =>
  createTasmioDocumentDefinition(cv)
    .columns.flat()
    .map(({ element }) => renderToStaticMarkup(element));

/**
 * Tags are removed without a space in their place, so neighbouring texts run together, as in
 * "ChefTéléphone".
 */
const textsOf = (cv: StoredCv) => markupsOf(cv).map((markup) => markup.replace(/<[^>]*>/g, ""));

// "classique" numbers its contact section, so its languages get 2; "ats" prints the contact data
// without a title, and they get 1. The blank telephone leaves no second dot.
test.each([
  [
    "classique",
    [
      "CURRICULUM VITAE",
      "1. Coordonnées",
      "Titre: ChefTéléphone: 01 · 06",
      "2. Langues",
      "Malgache — Courant",
      "Anglais",
    ],
  ],
  ["ats", ["ChefTéléphone: 01 · 06", "1. Langues maîtrisées", "Malgache - Courant", "Anglais"]],
])("%s prints and numbers the contact data in its own way", (modelCv, expected) => {
  const content = {
    titre: "Chef",
    telephones: ["01", " ", "06"],
    langues: [{ nom: "Malgache", niveau: 5 }, { nom: "Anglais" }],
  };
  expect(textsOf({ modelCv, content, render: numbered })).toEqual(expected);
});

test("no model draws a language level that was never chosen", () => {
  // Gives the ids of the models whose markup contains the class of the level graphic.
  const drawing = (niveau: number) =>
    cvModelIds.filter((modelCv) => {
      const content = { langues: [{ nom: "Anglais", niveau }] };
      return markupsOf({ modelCv, content, render: { languages: { format: "graphic" } } })
        .join()
        .includes("cv-level");
    });
  // The second half gives the first its meaning: each model does draw level 1, so the empty list
  // for level 0 is no accident of the search.
  expect([drawing(0), drawing(1)]).toEqual([[], cvModelIds]);
});

test("a compact section takes the stored column count only when that is 1 or 2", () => {
  // 1 is kept, while 3 is out of range and becomes 2. The profile is not compact and gets no
  // column class.
  const layout = { sectionColumns: { competences: 1, langues: 3 } };
  const { sectionClass } = createTasmioDocumentDefinition({ modelCv: "ats", content: {}, layout });
  expect(["competences", "langues", "profil"].map(sectionClass)).toEqual([
    "cv-section cv-paragraph-items cv-compact-section cv-section-columns-1",
    "cv-section cv-paragraph-items cv-compact-section cv-section-columns-2",
    "cv-section",
  ]);
});

// A month without a year prints as an empty text, which leaves the dash in " - 2022" unless empty
// dates are dropped. "Ce jour" wins over a stored end year, and two equal ends are printed once.
test.each([
  [{ debutMois: "03", finAnnee: "2022" }, false, " - 2022"],
  [{ debutMois: "03", finAnnee: "2022" }, true, "2022"],
  [{ debutAnnee: "2020", finAnnee: "2022", finAujourdHui: true }, false, "2020 - Ce jour"],
  [{ debutAnnee: "2025", finAnnee: "2025" }, false, "2025"],
  [{}, false, ""],
])("period %j, dropping empty dates %s: %j", (item, dropsEmptyDates, expected) => {
  expect(formatItemDateRange(item, defaultCvRender.dates, dropsEmptyDates)).toBe(expected);
});

// Without a known sex there is no agreement for "né", so the date and the place come as two rows.
test.each([
  ["Femme", ["née le 24 janvier 1995 à Toliara"]],
  ["", ["24 janvier 1995", "Toliara"]],
])("birth rows for the sex %j", (sexe, expected) => {
  const content = { sexe, dateNaissance: "1995-01-24", lieuNaissance: "Toliara" };
  const cv = normalizeCv({ content, render: { dates: { birthDateFormat: "long" } } });
  expect(birthRows(cv).map(({ value }) => value)).toEqual(expected);
});

test("no line can end inside a number, or before a sign that French sets apart", () => {
  const text = "Budget de 350 000 € : « Oui » ?";
  // Splitting at ordinary spaces shows where a line may still end. The space before "«" stays
  // ordinary, while the one after it does not.
  expect(withNoBreakSpaces(text).split(" ")).toEqual([
    "Budget",
    "de",
    "350\u00a0000\u00a0€\u00a0:",
    "«\u00a0Oui\u00a0»\u00a0?",
  ]);
});

test("an emptied custom field does not bring back its old flat value", () => {
  // The three keys take different paths: custom_1 is hidden by the emptied field of the same id,
  // custom_2 has a blank label and takes "Site" from the optional fields, and custom_3 falls back
  // to the default label.
  const content: CvContent = {
    ...defaultCvContent,
    champsPersonnalises: [{ id: "custom_1", label: "Effacé", value: "" }],
    custom_1: "ancien",
    custom_2: "x.mg",
    custom_2_label: "",
    custom_3: "y",
  };
  expect(collectCustomFields(content, [{ id: "custom_2", label: "Site" }])).toEqual([
    { label: "Site", value: "x.mg" },
    { label: "Champ personnalisé", value: "y" },
  ]);
});

// Only the last path is a full web address, so only there is the origin compared with that of the
// API.
test.each([
  ["tasmio/a.png", true],
  ["data:image/png;base64,AA", true],
  ["https://ailleurs.test/a.png", false],
])("the picture %s is loaded: %s", (path, isLoaded) => expect(pictureUrl(path) !== null).toBe(isLoaded));

// A dot is filled when its index from 0 to 4 is below the level: 3.5 fills 0, 1, 2 and 3. Levels
// outside 0 to 5 are clamped, and undefined counts as 0.
test.each([
  [3.5, 4],
  [7, 5],
  [-1, 0],
  [undefined, 0],
])("level %s fills %i dots", (level, filled) => {
  const markup = renderToStaticMarkup(<LanguageLevelGraphic variant="dots" level={level} couleurCv="teal" />);
  // The colour occurs once per filled dot, so splitting at it gives one piece more than there are
  // filled dots.
  expect(markup.split("teal")).toHaveLength(filled + 1);
});
