import { expect, test } from "vitest";
import type { CvContent, StoredCv } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import { analyzeCvSemantics, inferJobSector } from "./analyzeCvSemantics";
import { computeCvScore, scoreColor } from "./computeCvScore";
import { rangeScore } from "./measures";
import { hasMeasurableResult, scoreTokens } from "./scoreText";

const cvWith = (content: Partial<CvContent>, layout?: StoredCv["layout"]) => normalizeCv({ content, layout });
const words = (count: number) => Array.from({ length: count }, (_, index) => `mot${index}`).join(" ");
const pointsOf = (content: Partial<CvContent>, layout?: StoredCv["layout"]) =>
  computeCvScore(cvWith(content, layout)).groups.map(({ score }) => Number(score.toFixed(2)));

test("no CV scores nothing, and an empty one only what needs no content", () => {
  expect(computeCvScore(null).groups.map(({ max, pct }) => max + pct)).toEqual([0, 0, 0, 0, 0]);

  const { groups, overall } = computeCvScore(cvWith({}));
  expect(groups.map(({ max }) => max)).toEqual([54, 80, 50, 50, 60]);
  expect(pointsOf({})).toEqual([2, 10, 0, 5.6, 60]);
  expect(overall).toBe(26);
  expect(groups[3]?.infos).toMatch(/Domaine non détecté \(0%\)\.$/);
});

test("a title and two tools are enough to find the sector", () => {
  const cv = cvWith({ titre: "Développeur web", competences: ["Docker", "Git"] });
  const { recommendations, ...scores } = analyzeCvSemantics(cv);

  expect(scores).toEqual({
    inferredDomainLabel: "Technologie / développement",
    domainConfidence: 95,
    alignmentScore: 11,
    impactScore: 0,
    atsScore: 27,
    clarityScore: 20,
    redundancyScore: 100,
  });
  expect(Object.keys(recommendations)).toEqual(["alignment", "impact", "ats", "clarity"]);
  expect(computeCvScore(cv).groups[3]).toMatchObject({
    score: expect.closeTo(10.06),
    pct: 20,
    infos: expect.stringMatching(/\. Domaine détecté : Technologie \/ développement \(95%\)\.$/),
  });
});

test.each([
  ["inside a word, ties in the table's order", { all: "message" }, ["Commercial / vente", 2]],
  ["across an apostrophe", { title: "Chargé d’affaires" }, ["Commercial / vente", 8]],
  ["once however often it occurs", { experience: "<p>Patient, patient</p>" }, ["Santé / social", 3]],
])("a sector's phrase is found %s", (_, texts, expected) => {
  const [best] = inferJobSector({ title: "", profile: "", skills: "", experience: "", all: "", ...texts });
  expect([best?.domain.label, best?.raw]).toEqual(expected);
});

test.each<[string, Partial<CvContent>, object]>([
  [
    "a verb, a figure and a result in one sentence of two",
    { experiences: [{ description: "<p>Piloté un gain de 15%. Présent chaque matin.</p>" }] },
    { impactScore: 50 },
  ],
  [
    "words shared by the title, the profile, the skills and the experience",
    { titre: "Potier", profil: "Potier, émail", competences: ["Émail"], experiences: [{ titre: "Potier émail" }] },
    { alignmentScore: 88 },
  ],
  ["a profile of 20 words", { profil: words(20) }, { clarityScore: 69 }],
  ["a profile of 100 words in one sentence", { profil: words(100) }, { clarityScore: 54 }],
  ["a skill written twice", { competences: ["Excel", "excel", "Excel"] }, { redundancyScore: 88 }],
  [
    "a repeated sentence and a cliché",
    { profil: "Je range le dépôt. Je range le dépôt. Sérieux." },
    { redundancyScore: 79 },
  ],
])("the analysis rates %s", (_, content, expected) => {
  expect(analyzeCvSemantics(cvWith(content))).toMatchObject(expected);
});

test("a complete CV earns every structural point", () => {
  const item = { titre: "T", lieu: "L", ville: "V", debutAnnee: "2001", finAnnee: "2002", description: words(35) };
  const points = pointsOf({
    ...{ nom: "Rabe", prenom: "Soa", titre: "Caissière", email: "soa@example.com", telephones: ["+261 34 00 000 00"] },
    ...{ adresse: "Lot 2", ville: "Toamasina", photo: "photo.jpg", profil: words(45), sexe: "F", cin: "1" },
    ...{ experiences: [item], diplomes: [item], certificats: [item], langues: [{ nom: "Malgache", niveau: 5 }] },
    ...{ competences: words(6).split(" "), qualites: ["a", "b"], centreInterets: ["c"] },
    champsPersonnalises: [{ id: "1", label: "Site", value: "example.com" }],
  });
  expect(points).toEqual([54, 80, 50, expect.any(Number), 60]);
});

test.each([
  ["in order", { debutAnnee: "2001", finAnnee: "2001" }, 60],
  ["out of order", { debutAnnee: "2002", finAnnee: "2001" }, 56],
  ["running to today", { debutAnnee: "2002", finAnnee: "2001", finAujourdHui: true }, 60],
  ["with a year that is too early", { debutAnnee: "1899", finAnnee: "2001" }, 58.5],
  ["with a year that is too late", { debutAnnee: "2001", finAnnee: "2999" }, 58.5],
])("coherence of dates %s", (_, dates, points) => {
  expect(pointsOf({ experiences: [dates] })[4]).toBe(points);
});

test("qualities count once each, and only while their section is on", () => {
  expect(pointsOf({ qualites: ["Calme", " calme"] })[2]).toBe(2.5);
  expect(pointsOf({ qualites: ["Calme"] }, { sectionsActives: [] })[2]).toBe(0);
});

test("lists stored as JSON text are read, and a record in place of a text is refused", () => {
  const stored = (content: Record<string, unknown>) => pointsOf(content);
  expect(stored({ competences: '["Git"]', langues: "{" })).toEqual(pointsOf({ competences: ["Git"] }));
  expect(() => stored({ experiences: [{ description: {} }] })).toThrow("Le champ analyse TASMIO");
  expect(() => stored({ nom: [] })).toThrow("Le champ progression TASMIO");
});

test("the measures at their limits", () => {
  expect([13, 20, 3, 0].map((count) => rangeScore(count, 6, 12))).toEqual([92, 55, 50, 0]);
  expect([0, 4].map((count) => rangeScore(count, 0, 3))).toEqual([100, 92]);
  expect(["15%", "10k", "3 ans", "nos équipes", "3ans"].map(hasMeasurableResult)).toEqual([
    true,
    true,
    true,
    true,
    false,
  ]);
  expect([44, 45, 74, 75].map(scoreColor)).toEqual([
    "var(--danger)",
    "var(--warning)",
    "var(--warning)",
    "var(--success)",
  ]);
  expect(scoreTokens("<style>p{color:red}</style><p>C++ &amp; C#, avec l’outil Node.js.</p>")).toEqual([
    "cplusplus",
    "csharp",
    "outil",
    "node.js",
  ]);
});
