import { isPlainObject } from "@/core/values/isPlainObject";
import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import { getActiveSectionSteps } from "@/documents/records/activeSections";
import type { Cv } from "@/documents/records/cv";
import { parseListValue, parseRecordList } from "@/documents/records/sectionContent";
import type { KnownSectionKey } from "@/documents/records/sectionKeys";
import { hasUsablePhone, isValidEmail } from "./contactRules";
import { mean, percentWhere, rangeScore, sum } from "./measures";
import { countWords } from "./scoreText";

/** `points` may lie outside 0..`max`: the total limits them. */
export type Criterion = { max: number; points: number };

type Item = Record<string, unknown>;

export const byPercent = (max: number, percent: number): Criterion => ({ max, points: (max * percent) / 100 });

const byCount = (max: number, count: number, enough: number) => ({ max, points: (max * count) / enough });

const byTest = (max: number, passes: boolean, otherwise = 0) => ({ max, points: passes ? max : otherwise });

const toText = (value: unknown) => formatPrimitiveValue(value, "progression TASMIO").trim();
const isFilled = (value: unknown) => toText(value) !== "";
const countFilled = (values: unknown[]) => values.filter(isFilled).length;

/** An optional section that is switched off isn't printed, so it earns nothing. */
const activeList = (cv: Cv, section: KnownSectionKey) =>
  getActiveSectionSteps(cv).includes(section) ? parseListValue(cv.content[section]) : [];

const activeItems = (cv: Cv, ...sections: KnownSectionKey[]) =>
  sections.flatMap((section) => activeList(cv, section).filter(isPlainObject));

const countTags = (cv: Cv, section: KnownSectionKey) => {
  const tags = activeList(cv, section).map((tag) => toText(tag).toLowerCase());
  return new Set(tags.filter(Boolean)).size;
};

const yearOf = (value: unknown) => {
  const year = Number(toText(value));
  return Number.isInteger(year) && year >= 1900 && year <= new Date().getFullYear() + 10 ? year : null;
};

const hasStart = (item: Item) => yearOf(item.debutAnnee) !== null || [item.debutMois, item.debutJour].some(isFilled);

const hasEnd = (item: Item) =>
  Boolean(item.finAujourdHui) || yearOf(item.finAnnee) !== null || [item.finMois, item.finJour].some(isFilled);

const hasDatesInOrder = (item: Item) => {
  const start = yearOf(item.debutAnnee);
  const end = item.finAujourdHui ? null : yearOf(item.finAnnee);
  return start === null || end === null || end >= start;
};

/** The points of the first step, `[fewest words, points]`, that the text reaches. */
const lengthPoints = (html: unknown, ...steps: [number, number][]) => {
  const words = countWords(toText(html));
  return steps.find(([fewest]) => words >= fewest)?.[1] ?? 0;
};

/** How complete an item is, from 0 to 100. */
const datedItemScore = (item: Item, targetWords: number) =>
  sum([
    isFilled(item.titre) ? 22 : 0,
    isFilled(item.lieu) ? 18 : 0,
    isFilled(item.ville) ? 8 : 0,
    hasStart(item) ? 14 : 0,
    hasEnd(item) ? 14 : 0,
    hasDatesInOrder(item) ? 8 : 0,
    lengthPoints(item.description, [targetWords, 16], [Math.ceil(targetWords / 2), 10], [1, 4]),
  ]);

const meanItemScore = (items: Item[], targetWords: number) =>
  mean(items.map((item) => datedItemScore(item, targetWords)));

const personalDetails = ["dateNaissance", "lieuNaissance", "permisConduire", "sexe", "nationalite", "etatCivil", "cin"];

export const presentationCriteria = ({ content }: Cv): Criterion[] => {
  const stored: unknown = content.champsPersonnalises;
  const customFields = parseRecordList(isPlainObject(stored) ? Object.values(stored) : stored);
  const detailCount =
    countFilled(personalDetails.map((key) => content[key])) +
    customFields.filter(({ label, value }) => isFilled(label) && isFilled(value)).length;
  return [
    byTest(6, isFilled(content.nom) && isFilled(content.prenom)),
    byTest(8, isFilled(content.titre)),
    byCount(12, Number(isValidEmail(toText(content.email))) + Number(hasUsablePhone(content.telephones)), 2),
    byCount(5, countFilled([content.adresse, content.postal, content.ville]), 2),
    byTest(5, isFilled(content.photo), 2),
    { max: 14, points: lengthPoints(content.profil, [45, 14], [25, 10], [12, 5]) },
    byCount(4, detailCount, 3),
  ];
};

export const careerCriteria = (cv: Cv): Criterion[] => {
  const experiences = activeItems(cv, "experiences");
  const education = activeItems(cv, "diplomes", "formations");
  const certificates = activeItems(cv, "certificats");
  return [
    byPercent(18, rangeScore(experiences.length, 1, 5)),
    byPercent(24, meanItemScore(experiences, 35)),
    byPercent(14, rangeScore(education.length, 1, 4)),
    byPercent(12, meanItemScore(education, 18)),
    byPercent(6, rangeScore(certificates.length, 0, 3)),
    certificates.length > 0 ? byPercent(6, meanItemScore(certificates, 12)) : { max: 6, points: 4 },
  ];
};

export const skillCriteria = (cv: Cv): Criterion[] => {
  const skillCount = countTags(cv, "competences");
  const languages = activeItems(cv, "langues");
  const ratedPercent = percentWhere(languages, ({ nom, niveau }) => isFilled(nom) && Number(niveau) > 0);
  return [
    byPercent(16, rangeScore(skillCount, 6, 12)),
    byCount(8, skillCount, 3),
    byPercent(10, rangeScore(countFilled(languages.map(({ nom }) => nom)), 1, 4)),
    byPercent(8, ratedPercent),
    byPercent(5, rangeScore(countTags(cv, "qualites"), 2, 5)),
    byPercent(3, rangeScore(countTags(cv, "centreInterets"), 1, 4)),
  ];
};

export const coherenceCriteria = (cv: Cv): Criterion[] => {
  const { couleurCv, typography, titles, spacing } = cv.render;
  const items = activeItems(cv, "experiences", "diplomes", "formations", "certificats");
  const sections = getActiveSectionSteps(cv);
  const ordered = parseListValue(cv.layout.ordreSection).filter((entry) => sections.some((key) => key === entry));
  return [
    { max: 10, points: 10 - 4 * items.filter((item) => !hasDatesInOrder(item)).length },
    { max: 8, points: 8 - 1.5 * items.filter((item) => !hasStart(item) || !hasEnd(item)).length },
    byTest(8, isFilled(cv.modelCv) && isFilled(couleurCv), 3),
    byTest(8, isFilled(typography.fontFamily) || isFilled(titles.fontFamily), 4),
    byTest(8, isFilled(typography.fontSize) && isFilled(titles.fontSize), 4),
    byTest(8, isFilled(spacing.section) && isFilled(spacing.paragraph), 4),
    byCount(6, ordered.length, sections.length),
    byCount(4, countFilled(sections.map((key) => cv.layout.titresSections[key])), sections.length),
  ];
};
