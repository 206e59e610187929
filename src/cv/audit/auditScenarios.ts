/*
 * Defines the named situations that the pagination audit can reproduce. A scenario holds just its
 * differences from `baseAuditValues`, as a function of the model and of the number of
 * repaginations; `buildAuditCv` lays them over the base values to make the CV. The ids also serve
 * as the `scenario` parameter of the address, so renaming one makes existing addresses fail in
 * `getAuditScenario`.
 */
import { type CvMargins, defaultCvMargins } from "@/documents/records/cvMargins";
import type { CvModelId } from "@/documents/records/cvModelIds";

/**
 * What a scenario gets for each value it doesn't change. "Interligne", for example, sets a line
 * height of 1.8 and keeps the 3 experiences and the font size of 11. The lengths of several other
 * lists are derived from `experiences`.
 */
export const baseAuditValues = {
  experiences: 3,
  descriptionRepeats: 2,
  profileRepeats: 4,
  fontSize: 11,
  lineHeight: 1.15,
  sectionSpacing: 6,
  paragraphSpacing: 6,
  margins: defaultCvMargins,
  photo: "",
  color: "#0D8FCD",
  /** One item in each list. */
  compact: false,
  /** The address, the civil details and a custom field. */
  hasDetails: true,
};

/**
 * Taken from the base values, so a new setting must be added there first. They aren't declared `as
 * const`: that would narrow each type to its literal and refuse any other value.
 */
type Changes = Partial<typeof baseAuditValues>;

export type AuditScenario = {
  id: string;
  label: string;
  /** `count` is the number of presses on "Repaginer". */
  changes: (model: CvModelId, count: number) => Changes;
};

/**
 * Wraps fixed changes in a function, so that callers can call `changes(model, count)` without
 * knowing which kind a scenario has.
 */
const scenario = (id: string, label: string, changes: Changes | AuditScenario["changes"]): AuditScenario => ({
  id,
  label,
  changes: typeof changes === "function" ? changes : () => changes,
});

/**
 * Drawn inline, so the photo needs no request. `btoa` throws on characters beyond Latin-1, so the
 * SVG must stay within them.
 */
const placeholderPortrait = `data:image/svg+xml;base64,${btoa(
  `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="0 0 600 600">
    <rect width="600" height="600" fill="#dbeafe"/>
    <circle cx="300" cy="225" r="105" fill="#334155"/>
    <path d="M90 600a210 225 0 0 1 420 0z" fill="#334155"/>
  </svg>`,
)}`;

/**
 * The vertical margins differ from the horizontal ones, so that mixing up the two axes changes the
 * layout.
 */
const unevenMargins: CvMargins = { mode: "independent", top: 2, right: 1.5, bottom: 2, left: 1.5 };

/** The denser models need more experiences to reach a second page. */
const twoPageExperiences: Partial<Record<CvModelId, number>> = { nocturne: 7, moderne: 4 };

/** Each aims at one situation that the paginator must handle. */
export const auditScenarios = [
  scenario("short", "Court", { experiences: 1, profileRepeats: 1, compact: true, hasDetails: false }),
  scenario("two", "Deux pages", (model) => ({ experiences: twoPageExperiences[model] ?? 3 })),
  scenario("multi", "Multi-pages", (model) => ({
    experiences: model === "nocturne" ? 15 : 10,
    descriptionRepeats: 3,
    profileRepeats: 10,
  })),
  scenario("bottom-atom", "Bloc en bas de page", { experiences: 5, descriptionRepeats: 3, profileRepeats: 8 }),
  scenario("indivisible", "Bloc indivisible", { experiences: 7, descriptionRepeats: 1 }),
  scenario("fragmentable", "Bloc fragmentable", { experiences: 1, profileRepeats: 240, compact: true }),
  scenario("title-first", "Titre en fin de page", { experiences: 5, profileRepeats: 12 }),
  scenario("subsections", "Sous-sections", { experiences: 10 }),
  scenario("columns", "Colonnes", { experiences: 4 }),
  scenario("continuation", "Continuation", { experiences: 7, descriptionRepeats: 3 }),
  scenario("font-size", "Taille de police", { fontSize: 14 }),
  scenario("line-height", "Interligne", { lineHeight: 1.8 }),
  scenario("section-spacing", "Espacement sections", { sectionSpacing: 12 }),
  scenario("paragraph-spacing", "Espacement paragraphes", { paragraphSpacing: 10 }),
  scenario("margins", "Marges", { margins: unevenMargins }),
  scenario("photo", "Avec photo", { experiences: 1, profileRepeats: 2, compact: true, photo: placeholderPortrait }),
  scenario("no-photo", "Sans photo", { experiences: 1, profileRepeats: 2, compact: true }),
  scenario("color", "Couleur", { color: "#B91C1C" }),
  scenario("repagination", "Repagination dynamique", (_, count) => ({
    experiences: 3 + 3 * count,
    profileRepeats: 5 + 5 * count,
  })),
  scenario("pdf", "PDF", { experiences: 4, profileRepeats: 6 }),
];

/**
 * Throws rather than falling back to a default, so that a mistyped id can't pass for another
 * scenario.
 */
export const getAuditScenario = (id: string) => {
  const found = auditScenarios.find((candidate) => candidate.id === id);
  if (!found) throw new Error("Le scénario du diagnostic de pagination CV est invalide.");
  return found;
};
