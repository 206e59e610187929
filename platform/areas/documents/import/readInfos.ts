import type { CvImportLanguage } from "@/cv/records/cvImport";
import type { CvContent } from "@/documents/records/cv";
import { findEmails, findTelephones, isAddressLine, isContactLine, isOnlyContact } from "./contactLines";
import { isInColumn, joinWrapped, lastLineOf, lettersOf, type Phrase, toLines } from "./phrases";
import { toIsoDay } from "./readDatedItems";
import { isDocumentTitle, isUpperCase, readHeadline, splitName } from "./readHeadline";

type TextField =
  | "nomComplet"
  | "titre"
  | "nom"
  | "prenom"
  | "adresse"
  | "ville"
  | "permisConduire"
  | "nationalite"
  | "dateNaissance"
  | "lieuNaissance"
  | "sexe"
  | "etatCivil"
  | "cin";

const labels: Record<string, TextField> = {
  nom: "nom",
  prenom: "prenom",
  prenoms: "prenom",
  nomcomplet: "nomComplet",
  nometprenom: "nomComplet",
  nometprenoms: "nomComplet",
  name: "nomComplet",
  fullname: "nomComplet",
  titre: "titre",
  profession: "titre",
  adresse: "adresse",
  address: "adresse",
  domicile: "adresse",
  ville: "ville",
  permis: "permisConduire",
  permisdeconduire: "permisConduire",
  nationalite: "nationalite",
  nationality: "nationalite",
  datedenaissance: "dateNaissance",
  nele: "dateNaissance",
  neele: "dateNaissance",
  dateetlieudenaissance: "dateNaissance",
  dateofbirth: "dateNaissance",
  lieudenaissance: "lieuNaissance",
  sexe: "sexe",
  etatcivil: "etatCivil",
  situationmatrimoniale: "etatCivil",
  situationfamiliale: "etatCivil",
  situationdefamille: "etatCivil",
  maritalstatus: "etatCivil",
  cin: "cin",
};
const labelledFields = new Map(Object.entries(labels));

/** Whether it names a field of the identity: "Permis", "État civil :" */
export const isFieldLabel = (text: string) => labelledFields.has(labelOf(text));

/** Details that are usual without a colon. */
const unlabelledFields: [RegExp, TextField][] = [
  [/^(?:née?|born)(?:\(e\))? (?:le |on )?(?=\d)/i, "dateNaissance"],
  [/^(?=(?:célibataire|mariée?|divorcée?|veuf|veuve|single|married)(?!\p{L}))/iu, "etatCivil"],
  [/^permis (?:de conduire )?/i, "permisConduire"],
  [/^(?=catégories? [A-E])/i, "permisConduire"],
  [/^nationalité /i, "nationalite"],
  [/^(?=(?:malgache|malagasy|française?)$)/i, "nationalite"],
];

const isDetail = (text: string) => isFieldLabel(text) || unlabelledFields.some(([start]) => start.test(text));

/** Between dashes, and at the commas before usual details: "Né le 3 mars 1990 à Lyon, marié, 2 enfants". */
const splitDetails = (entry: string) =>
  entry
    .replace(/, (?=([^,]+))/g, (comma, next) => (unlabelledFields.some(([start]) => start.test(next)) ? " – " : comma))
    .split(/\s+[–—•·-]\s+/);

/** The identity in a CV's heading and contact details, and the lines that no field takes. `jobs` are those it lists. */
export const readInfos = (read: Phrase[], lang: CvImportLanguage, jobs: string[]) => {
  /** The lines of an address stand closer together than the details around it. */
  const isCutAddress = (upper: Phrase, lower: Phrase, first: Phrase) => {
    const [next = ""] = lower.text.split(" | ");
    if (!isAddressLine(upper.text.split(" | ").at(-1) ?? "") || isDetail(next) || isContactLine(next)) return false;
    const above = read.slice(0, read.indexOf(first)).findLast((phrase) => isInColumn(phrase, first));
    if (!above) return false;
    return lower.y - lastLineOf(upper) < (first.y - above.y) * (isFieldLabel(above.text) ? 1.1 : 0.9);
  };
  // A long job title takes two lines, and an address several.
  const phrases = joinWrapped(
    read,
    (upper, lower, first) => isCutTitle(upper.text, lower.text) || isCutAddress(upper, lower, first),
  );
  const findJob = ({ text: title }: Phrase) => jobs.find((job) => lettersOf(job) === lettersOf(title));
  const text = toLines(phrases).join("\n");
  const [email = "", ...otherEmails] = new Set(findEmails(text));
  const fields: Partial<Record<TextField, string>> = {};

  const fill = (field: TextField, value: string) => {
    if (fields[field] || !value) return false;
    if (field !== "dateNaissance") fields[field] = value;
    else {
      const [, day = "", place = ""] = /^(.*?\d{4})(?:,? (?:à|in) (.+))?$/i.exec(value) ?? [];
      const date = toIsoDay(day);
      if (!date || (place && fields.lieuNaissance)) return false;
      fields.dateNaissance = date;
      if (place) fields.lieuNaissance = place;
    }
    return true;
  };

  const take = (detail: string) => {
    if (isDocumentTitle(detail) || isOnlyContact(detail)) return true;
    if (isAddressLine(detail) || splitAddress(detail).ville) return fill("adresse", detail);
    const [start, field] = unlabelledFields.find(([pattern]) => pattern.test(detail)) ?? [];
    return start !== undefined && field !== undefined && fill(field, detail.replace(start, ""));
  };

  const isForm = phrases.some(({ text }) => ["nom", "nomComplet"].includes(labelledFields.get(labelOf(text)) ?? ""));
  const heading = phrases.filter((phrase) => !isDetail(phrase.text));
  const { name = [], titre = phrases.find(findJob) } = isForm ? { titre: null } : readHeadline(heading, email);
  // Letter spacing hides the gaps between the words of a headline, which is often also the last job's title.
  const job = titre && findJob(titre);
  const rest = phrases.filter((phrase) => phrase !== titre && !name.includes(phrase));
  const wrapped = joinWrapped(rest, (upper) => upper.text.endsWith(","));
  const entries = toLines(wrapped, " | ").flatMap((line) => line.split(/\s+\|(?:\s+|$)/));

  const others = otherEmails;
  for (let index = 0; index < entries.length; index++) {
    const entry = entries[index] ?? "";
    const field = labelledFields.get(labelOf(entry));
    const next = entries[index + 1] ?? "";
    const beside = entry.split(":").slice(1).join(":").trim();
    const below = isDetail(next) || isOnlyContact(next) ? "" : next.replace(/^: */, "");
    // A label without a value says nothing.
    if (field && (fill(field, beside || below) || !(beside || below))) {
      if (!beside && below) index++;
      continue;
    }
    const details = isAddressLine(entry) ? [entry] : splitDetails(entry);
    const left = details.filter((detail) => !take(detail));
    if (left.length > 0) others.push(left.join(" – "));
  }

  const { nomComplet, ...labelled } = fields;
  const words = nomComplet?.split(" ") ?? name.flatMap((phrase) => phrase.text.split(" "));
  const infos: Partial<CvContent> = {
    ...splitName(words, email, lang),
    titre: job && titre && (isUpperCase(titre.text) || job.length > titre.text.length) ? job : (titre?.text ?? ""),
    ...labelled,
    ...splitAddress(labelled.adresse),
    email,
    telephones: [...new Set(findTelephones(text))],
  };
  return { infos, others };
};

/** "Lot II M 45, Analamahitsy, 101 Antananarivo", but not "Villa Soa, 101 rue du Port" */
const splitAddress = (address = "") => {
  const place = /^(?<adresse>.+), (?<postal>\d{3}(?:\d\d)?),? (?<ville>[^\d,]+)$/.exec(address)?.groups;
  return place?.ville && !isAddressLine(place.ville) ? place : {};
};

/** "Responsable de" above "filière", but not a name above "comptable". */
const isCutTitle = (upper: string, lower: string) =>
  /^\p{Ll}[\p{L}’' -]+$/u.test(lower) && (/\p{L} (de|du|des|en|et|à)$/u.test(upper) || /^et /.test(lower));

const labelOf = (entry: string) => lettersOf(entry.split(":")[0] ?? "");
