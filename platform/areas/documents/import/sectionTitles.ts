import { withoutAccents } from "@/core/values/withoutAccents";
import { modelSectionTitles } from "@/documents/records/modelSectionTitles";
import {
  cvSectionOrder,
  defaultSectionTitles,
  isComplexSection,
  type KnownSectionKey,
} from "@/documents/records/sectionKeys";
import { isJustBelow, lettersOf, type Phrase } from "./phrases";

/** `key` is null for a section of the person's own, whose text no field takes. */
export type SectionTitle = { key: KnownSectionKey | null; title: string };

/** Usual titles, in French and English, beside those of the application's own models. */
const usualTitles: Partial<Record<KnownSectionKey, string[]>> = {
  infos: [
    "Informations personnelles",
    "Information personnelle",
    "Renseignements personnels",
    "État civil",
    "Personal details",
    "Permis",
    "Permis de conduire",
  ],
  profil: [
    "Profil professionnel",
    "Projet professionnel",
    "Accroche",
    "À propos",
    "Objectif",
    "Résumé",
    "Profile",
    "Summary",
  ],
  experiences: ["Expérience", "Work experience", "Professional experience", "Employment"],
  diplomes: ["Diplômes", "Études", "Diplômes et formations", "Éducation et formation", "Education"],
  formations: ["Training"],
  competences: ["Compétences techniques", "Compétences personnelles", "Skills"],
  langues: ["Languages"],
  centreInterets: ["Loisirs", "Intérêts", "Interests", "Hobbies"],
  certificats: ["Certificates"],
  projets: ["Projects"],
  sectionsPersonnalisees: ["Divers", "Autres informations", "Other"],
};

const fieldsOf = (key: KnownSectionKey) => (isComplexSection(key) || key === "sectionsPersonnalisees" ? null : key);

const knownTitles = new Map(
  cvSectionOrder.flatMap((key) =>
    [defaultSectionTitles, ...Object.values(modelSectionTitles)]
      .flatMap((titles) => titles[key] ?? [])
      .concat(usualTitles[key] ?? [])
      .map((title): [string, SectionTitle] => [lettersOf(title), { key: fieldsOf(key), title }]),
  ),
);

/** The first that a title contains decides: "Compétences linguistiques" are languages. */
const keywords: [RegExp, KnownSectionKey][] = [
  [/^(emploi|poste|fonction|metier|stage) (recherche|vise)e?$/, "profil"],
  [/interet|loisir|passion|interest|hobb/, "centreInterets"],
  [/langue|linguisti|language/, "langues"],
  [/benevol|associati|volunt/, "benevolats"],
  [/referen/, "references"],
  [/publication/, "publications"],
  [/\bprix\b|distinction|award/, "prixDistinctions"],
  [/certifi/, "certificats"],
  [/realisation|achievement/, "realisations"],
  [/proje[ct]t?s?\b/, "projets"],
  [/diplom|\betudes?\b|scola|academi|education|cursus/, "diplomes"],
  [/\bformation|training/, "formations"],
  [/qualites?\b|atout|savoir.etre|strength/, "qualites"],
  [/competence|connaissance|informati(que|cs)|logiciel|savoir.faire|skill|software/, "competences"],
  [/profil|propos|objecti|resume|summary|about/, "profil"],
  [/^(mes )?(contacts?|coordonnees)( details)?$/, "infos"],
  [/experience|parcours|emploi|professionnel|\bstages?\b|employment|career/, "experiences"],
];

const wordsOf = (text: string) =>
  withoutAccents(text)
    .toLowerCase()
    .split(/[^a-z]+/)
    .filter(Boolean);

const titleWords = new Set(
  [...knownTitles.values()].flatMap(({ title }) => wordsOf(title)).concat("informatiques", "scolaires", "bureautiques"),
);

const isUpperCase = (text: string) => text === text.toUpperCase() && text !== text.toLowerCase();

/** Without its number and its colon; in capitals only where the person's own models print them. */
export const tidyTitle = (text: string) => {
  const title = text.replace(/^([IVX]+|[A-Z]|\d)[.)] */, "").replace(/\s*:$/, "");
  return isUpperCase(title) ? title.charAt(0) + title.slice(1).toLowerCase() : title;
};

const findKnownTitle = (text: string) => (/\d{3}/.test(text) ? undefined : knownTitles.get(lettersOf(tidyTitle(text))));

const readKeyword = (text: string): SectionTitle | undefined => {
  const words = wordsOf(text).join(" ");
  const found = keywords.find(([keyword]) => keyword.test(words));
  return found && { key: fieldsOf(found[1]), title: tidyTitle(text) };
};

/** "V. Autres compétences", but not "M. Rabe". */
const isShort = (text: string) =>
  /^(?!M\. )[\p{Lu}\d]/u.test(text) && !/\d{3}|[,;.!?|@]|: ?\S/.test(tidyTitle(text)) && wordsOf(text).length <= 6;

/** Recognised text has no fonts, so that only its capitals tell a title. */
const styleOf = ({ text, font, size }: Phrase) =>
  font || isUpperCase(text) ? `${font} ${Math.round(size)} ${isUpperCase(text)}` : null;

/** Tells the titles of a document by their words, and by the style that the known ones have in it. */
export const openTitleReader = (phrases: Phrase[]) => {
  const styles = new Set(phrases.filter(({ text }) => findKnownTitle(text)).map(styleOf));
  styles.delete(null);
  // Where the whole text has the style of its titles, the style says nothing.
  for (const style of styles) {
    const alike = phrases.filter((phrase) => styleOf(phrase) === style);
    const titles = alike.filter(({ text }) => findKnownTitle(text) || (isShort(text) && readKeyword(text)));
    if (titles.length < alike.length / 2) styles.delete(style);
  }
  /** "Chef de projet" or "Technicien informatique" below the name, which is set in the largest type. */
  const largest = Math.max(...phrases.map(({ size }) => size));
  const names = phrases.filter(({ size }) => size === largest);
  const isJob = (phrase: Phrase) => phrase.size < largest * 0.7 && names.some((name) => isJustBelow(name, phrase));
  const isStyled = (phrase: Phrase) => isShort(phrase.text) && styles.has(styleOf(phrase)) && !isJob(phrase);

  return {
    readTitle: (phrase: Phrase): SectionTitle | undefined => {
      const words = wordsOf(tidyTitle(phrase.text));
      const isWorded = isShort(phrase.text) && words.length > 1 && words.every((word) => titleWords.has(word));
      return findKnownTitle(phrase.text) ?? (isWorded || isStyled(phrase) ? readKeyword(phrase.text) : undefined);
    },
    /** A title that no rule knows. */
    guessTitle: (phrase: Phrase): SectionTitle | undefined =>
      isStyled(phrase) ? { key: null, title: tidyTitle(phrase.text) } : undefined,
    /** Two lines of one title. */
    isWrapped: (upper: Phrase, lower: Phrase) =>
      Boolean(lettersOf(upper.text) && lettersOf(lower.text) && findKnownTitle(`${upper.text} ${lower.text}`)) ||
      (isStyled(upper) && styleOf(upper) === styleOf(lower) && /^\p{Ll}/u.test(lower.text)),
  };
};
