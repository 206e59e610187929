/*
 * Checks section moves, item lists, renames and touch scrolling on CVs built by normalizeCv. For
 * the moves, section keys are spelt as letters, so that the stored order and the visible columns
 * can be compared as short strings. Patches are merged with mergeCvPatch before the result is read
 * back.
 */
import { expect, test } from "vitest";
import { getSectionTitle } from "@/documents/records/activeSections";
import type { Cv, StoredCv } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { type CvStylePatch, mergeCvPatch } from "../cvStylePatch";
import { getChildrenForSection, reorderSectionItems } from "./sectionItems";
import { dropSection, placeSectionInColumn, renameSection, setSectionSide, shownSections } from "./sectionMoves";
import { autoScrollStep } from "./sectionTouchDrag";

const [A, B, H, X, Y, Z] = ["infos", "competences", "langues", "profil", "experiences", "diplomes"] as const;
const letters: Record<string, string> = { [A]: "A", [B]: "B", [H]: "H", [X]: "X", [Y]: "Y", [Z]: "Z" };
/**
 * A key without a letter adds nothing, so sections outside these six do not disturb the expected
 * text.
 */
const spell = (keys: string[]) => keys.map((key) => letters[key] ?? "").join("");
const [left, right] = ["leftAtoms", "rightAtoms"] as const;

/** H, A, B on the left and X, Y, Z on the right; H and Z are empty. */
const cvOf = (modelCv: string) =>
  normalizeCv({
    modelCv,
    content: { nom: "Rabe", competences: ["Git"], profil: "Bonjour", experiences: [{ titre: "Vendeur" }] },
    layout: { ordreSection: [H, A, B, X, Y, Z], placementSections: { [X]: right } },
  });

// Each case gives the stored order, then the rows shown on the left and right of the bar. H and Z
// are empty, so they appear in the order alone. Dropped straight on Y, A lands before it; once the
// column has switched, A already stands above Y in the same column and lands after it.
test.each<[string, (cv: Cv) => CvStylePatch, string, string]>([
  ["touch, into the other column", (cv) => placeSectionInColumn(cv, A, right, 1), "HBXAYZ", "B|XAY"],
  ["touch, past the last row", (cv) => placeSectionInColumn(cv, A, right, 9), "HBXYAZ", "B|XYA"],
  ["touch, before the first row", (cv) => placeSectionInColumn(cv, B, left, 0), "HBAXYZ", "BA|XY"],
  ["touch, on its own place", (cv) => placeSectionInColumn(cv, A, left, 0), "HABXYZ", "AB|XY"],
  ["pointer, on a column’s empty area", (cv) => dropSection(cv, A, right), "BXYAHZ", "B|XYA"],
  ["pointer, on a row of the other column", (cv) => dropSection(cv, A, right, Y), "BXAYHZ", "B|XAY"],
  [
    "pointer, on a row after the column has switched",
    (cv) => dropSection(mergeCvPatch(cv, setSectionSide(cv, A, right)), A, right, Y),
    "BXYAHZ",
    "B|XYA",
  ],
  ["menu", (cv) => setSectionSide(cv, Y, left), "HABXYZ", "ABY|X"],
])("a section moves by %s", (_, move, order, columns) => {
  const cv = mergeCvPatch(cvOf("moderne"), move(cvOf("moderne")));
  expect(spell(cv.layout.ordreSection)).toBe(order);
  expect([left, right].map((side) => spell(shownSections(cv, side))).join("|")).toBe(columns);
});

// The index is a gap among the rows shown, the dragged one included. With A, B, X, Y, gap 1
// directly follows A and changes nothing, gap 2 lies between B and X, and gap 4 is the end. X is
// listed although its stored side is the right.
test.each([
  [1, "ABXY"],
  [2, "BAXY"],
  [4, "BXYA"],
])("in one column a stored placement counts for nothing: A dropped at %i gives %s", (index, rows) => {
  const cv = cvOf("classique");
  expect(spell(shownSections(mergeCvPatch(cv, placeSectionInColumn(cv, A, left, index)), left))).toBe(rows);
});

const withContent = (content: StoredCv["content"]) => normalizeCv({ content });

// A false flag alone does not fill a project, and the next one keeps its stored position 1. A
// language counts by its name, so a level beside a blank name shows nothing.
test("untouched items have no row", () => {
  const cv = withContent({ projets: [{ finAujourdHui: false }, { role: "Chef" }], langues: [{ nom: " ", niveau: 3 }] });
  expect(getChildrenForSection(cv, "projets")).toEqual([{ position: 1, label: "Sans titre" }]);
  expect(getChildrenForSection(cv, "langues")).toEqual([]);
});

// The rows shown are Git at position 0 and SQL at position 2. Moving row 1 to 0 gives the
// positions 2 and 0, which are stored as strings.
test("reordered items are stored in their new order, without the blank ones", () => {
  const before = withContent({ competences: ["Git", " ", "SQL"] });
  const cv = mergeCvPatch(before, reorderSectionItems(before, "competences", 1, 0));
  expect(cv.content.competences).toEqual(["SQL", "Git"]);
  expect(cv.layout.ordreSousSection).toEqual({ competences: ["2", "0"] });
});

// The second normalizeCv plays the part of the reload. A blank text brings the default title back.
test.each([
  ["profil", " Moi ", "Moi"],
  ["profil", " ", "Votre profil professionnel"],
  ["customSection:7", "Permis", "Permis"],
] as const)("%s renamed to “%s” reads “%s” after a reload", (key, text, title) => {
  const cv = withContent({ sectionsPersonnalisees: [{ id: 7, titre: "Divers", contenu: "B" }] });
  expect(getSectionTitle(normalizeCv(mergeCvPatch(cv, renameSection(cv, key, text))), key)).toBe(title);
});

// At 20 pixels inside either edge the step is 30 in size, negative towards the top. At 640, below
// the bottom edge of 600, it is 0.
test("a finger scrolls faster the nearer it is to an edge", () => {
  const steps = [100, 120, 180, 580, 640].map((y) => autoScrollStep(y, { top: 100, bottom: 600 }));
  expect(steps).toEqual([-40, -30, 0, 30, 0]);
});
