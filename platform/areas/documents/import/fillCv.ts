import type { CvImportLanguage } from "@/cv/records/cvImport";
import { capitalizeWords, languageLevels } from "@/documents/model/cvText";
import type { CvContent, CvLanguage } from "@/documents/records/cv";
import {
  complexSections,
  datedSections,
  defaultSectionTitles,
  type KnownSectionKey,
  tagSections,
} from "@/documents/records/sectionKeys";
import {
  findEmail,
  findTelephones,
  isContactLine,
  joinWrapped,
  lettersOf,
  type Phrase,
  toHtml,
  toLines,
  toParagraphs,
} from "./phrases";
import { readDatedItems } from "./readDatedItems";
import { splitSections } from "./splitSections";

/** What plain rules find in a CV. They stand in for the analysis service, and invent nothing. */
export const fillCv = (phrases: Phrase[], lang: CvImportLanguage): Partial<CvContent> => {
  const sections = splitSections(phrases);
  const under = (key: KnownSectionKey) => sections.get(key) ?? [];
  const htmlUnder = (key: KnownSectionKey) => toHtml(toParagraphs(toLines(under(key))));
  const infos = readInfos(under("infos"), lang);
  const experiences = readDatedItems(under("experiences"));
  // Letter spacing hides the gaps between the words of a headline, which is often also the last job's title.
  const sameJob = experiences.find(({ titre = "" }) => lettersOf(titre) === lettersOf(infos.titre));

  return {
    ...infos,
    titre: sameJob?.titre ?? infos.titre,
    // A document without any known title keeps its text, for the person to sort out.
    profil: htmlUnder(sections.size > 1 || !sections.has("infos") ? "profil" : "infos"),
    ...Object.fromEntries(datedSections.map((key) => [key, readDatedItems(under(key))])),
    ...Object.fromEntries(tagSections.map((key) => [key, readTags(under(key))])),
    langues: readLanguages(under("langues")),
    // No plain rule tells the fields of these apart: their text is kept under their title.
    sectionsPersonnalisees: [...complexSections, "sectionsPersonnalisees" as const]
      .filter((key) => sections.has(key))
      .map((key) => ({ id: `import-${key}`, titre: defaultSectionTitles[key], contenu: htmlUnder(key) })),
    footer: htmlUnder("signature"),
  };
};

const labelledFields: Record<string, string> = {
  nom: "nom",
  prenom: "prenom",
  prenoms: "prenom",
  adresse: "adresse",
  address: "adresse",
  ville: "ville",
  permis: "permisConduire",
  permisdeconduire: "permisConduire",
  nationalite: "nationalite",
  nationality: "nationalite",
  datedenaissance: "dateNaissance",
  lieudenaissance: "lieuNaissance",
  sexe: "sexe",
  cin: "cin",
};

const readInfos = (phrases: Phrase[], lang: CvImportLanguage) => {
  const wrapped = joinWrapped(phrases, ({ text }) => text.endsWith(","));
  const entries = toLines(wrapped).flatMap((line) => line.split("|").map((entry) => entry.trim()));
  const labelled = entries.flatMap((entry, index) => {
    const [label = "", ...value] = entry.split(":");
    const key = lettersOf(label);
    // The value stands after its label, or below it.
    return Object.hasOwn(labelledFields, key)
      ? [[labelledFields[key], value.join(":").trim() || (entries[index + 1] ?? "")]]
      : [];
  });
  const email = findEmail(entries.join("\n")) ?? "";
  const fields: Partial<CvContent> = Object.fromEntries(labelled);
  const headline = fields.nom ? { words: [], titre: "" } : readHeadline(phrases);
  return {
    ...splitName(headline.words, email, lang),
    adresse:
      entries.find(
        (entry) => /\b(lot|bp|rue|avenue|boulevard|route|cité|street|road)\b/iu.test(entry) && !isContactLine(entry),
      ) ?? "",
    ...fields,
    titre: headline.titre,
    email,
    telephones: [...new Set(findTelephones(entries.join("\n")))],
  };
};

const isWords = ({ text }: Phrase) =>
  /^\p{Lu}[\p{L}’'.& -]+$/u.test(text) &&
  text.split(" ").length <= 6 &&
  !/^(curriculum|cv$|resume$)/.test(lettersOf(text));

/** The name is set in the largest type, or else comes first; the headline follows it. */
const readHeadline = (phrases: Phrase[]) => {
  const size = Math.max(...phrases.filter(isWords).map((phrase) => phrase.size));
  const largest = phrases.filter((phrase) => isWords(phrase) && phrase.size > size - 0.5);
  const name = phrases.some((phrase) => phrase.size < size * 0.7) ? largest.slice(0, 2) : largest.slice(0, 1);
  const next = phrases.find((_, index) => index > 0 && phrases[index - 1] === name.at(-1));
  return { words: name.flatMap(({ text }) => text.split(" ")), titre: next && isWords(next) ? next.text : "" };
};

const isUpperCase = (word: string) => word === word.toUpperCase();

/** The family name is the one in capitals, or not the one that opens the e-mail address; in French it comes first. */
const splitName = (words: string[], email: string, lang: CvImportLanguage) => {
  const capitals = words.filter(isUpperCase);
  if (capitals.length > 0 && capitals.length < words.length)
    return { nom: capitals.join(" "), prenom: words.filter((word) => !isUpperCase(word)).join(" ") };
  const names = words.map((word) => (isUpperCase(word) ? capitalizeWords(word) : word));
  const given = names.findIndex((word) => lettersOf(email).startsWith(lettersOf(word)));
  const isFamilyLast = given < 0 ? lang === "en" : given === 0;
  const [nom = ""] = names.splice(isFamilyLast ? -1 : 0, 1);
  return { nom, prenom: names.join(" ") };
};

const readTags = (phrases: Phrase[]) =>
  joinWrapped(phrases, (_, lower) => /^\p{Ll}/u.test(lower.text))
    .flatMap(({ text }) => text.split(/[,;•·|]|^[*–-] /))
    .map((tag) => tag.trim())
    .filter(Boolean);

const readLanguages = (phrases: Phrase[]) => {
  const languages: CvLanguage[] = [];
  for (const tag of readTags(phrases)) {
    const [name = "", ...rest] = tag.split(/\s*[:(]\s*|\)$| [–—-] |(?<=^\p{L}+) (?=\p{Lu})/u).filter(Boolean);
    const text = rest.join(" ");
    const last = languages.at(-1);
    // A level may stand apart, beside or below its language.
    if (last && levelOf(name)) last.niveau = levelOf(name);
    else if (text && !levelOf(text)) languages.push({ nom: name, mode: "text", text });
    else languages.push({ nom: name, niveau: levelOf(text) });
  }
  return languages;
};

const levelOf = (text: string) => languageLevels.map(lettersOf).indexOf(lettersOf(text)) + 1;
