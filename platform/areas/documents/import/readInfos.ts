import type { CvContent, CvCustomField, CvDatedItem } from "@/documents/records/cv";
import { findEmails, findTelephones, isAddressLine, isContactLine, isOnlyContact } from "./contactLines";
import { endOf, isInColumn, joinWrapped, lettersOf, type Phrase, textsOf, toLines } from "./phrases";
import { toIsoDay } from "./readDatedItems";
import { headlineJoiner, isDocumentTitle, isUpperCase, readHeadline, splitName } from "./readHeadline";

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
  | "age"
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
  naissance: "dateNaissance",
  datedenaissance: "dateNaissance",
  nele: "dateNaissance",
  neele: "dateNaissance",
  dateetlieudenaissance: "dateNaissance",
  dateofbirth: "dateNaissance",
  lieudenaissance: "lieuNaissance",
  age: "age",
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
  [/^née?(?:\(e\))? à /i, "lieuNaissance"],
  [/^(?=\d\d?(?:er)?[ /]\S+[ /]\d{4}$)/, "dateNaissance"],
  [/^(?=\d\d ans$)/, "age"],
  [/^(?=(?:homme|femme|masculin|féminin)$)/i, "sexe"],
  [/^(?=\d{3} ?\d{3} ?\d{3} ?\d{3}$)/, "cin"],
  [/^(?=(?:célibataire|mariée?|divorcée?|veuf|veuve|single|married)(?!\p{L}))/iu, "etatCivil"],
  [/^permis (?:de conduire )?/i, "permisConduire"],
  [/^(?=catégories? [A-E])/i, "permisConduire"],
  [/^(?=(?:A1?(?:, | et | ?[/-] ?))?B(?:(?:, | et | ?[/-] ?)[C-E])*$)/, "permisConduire"],
  [/^nationalité /i, "nationalite"],
  [/^(?=(?:malgache|malagasy|française?)$)/i, "nationalite"],
];

/** "Porte 4, 67 ha Sud, Antananarivo" */
const endsWithTown = /^[\p{Lu}\d].*, \p{Lu}[^,\d]+$/u;

/** "Mobilité : Océan Indien" */
const ownField = /^\p{L}[^:]{1,30}: .{1,80}$/u;

const toOwnField = (line: string, index: number): CvCustomField => {
  const [label = "", ...value] = line.split(":");
  return { id: `custom_${index + 1}`, label: label.trim(), value: value.join(":").trim() };
};

const isDetail = (text: string) => isFieldLabel(text) || unlabelledFields.some(([start]) => start.test(text));

/**
 * Between dashes, and at the commas before usual details: "Né le 3 mars 1990 à Lyon, marié, 2 enfants". What follows
 * an age or a whole date is the birthplace: "36 ans - Lyon".
 */
const splitDetails = (entry: string) =>
  entry
    .replace(/^(\d\d ans|\d\d?[ /]\S+[ /]\d{4}) - (?=\p{Lu}\D+$)/u, "$1, né à ")
    .replace(/, (?=([^,]{2,}))/g, (comma, next) =>
      unlabelledFields.some(([start]) => start.test(next)) ? " – " : comma,
    )
    .split(/\s+[–—•·-]\s+/);

/** The identity in a CV's heading and contact details, and the lines that no field takes. `jobs` are those it lists. */
export const readInfos = (read: Phrase[], jobs: CvDatedItem[]) => {
  /** The lines of an address stand closer together than the details around it. */
  const isCutAddress = (upper: Phrase, lower: Phrase, first: Phrase) => {
    const [next = ""] = lower.text.split(" | ");
    if (!isAddressLine(upper.text.split(" | ").at(-1) ?? "") || isDetail(next) || isContactLine(next)) return false;
    const above = read.slice(0, read.indexOf(first)).findLast((phrase) => isInColumn(phrase, first));
    if (!above) return false;
    return lower.y - endOf(upper).y < (first.y - above.y) * (isFieldLabel(above.text) ? 1.1 : 0.9);
  };
  /** A job title in capitals, which are smaller than those of the name. */
  const largest = Math.max(...read.map(({ size }) => size));
  const isInCapitals = ({ text, size }: Phrase) =>
    size < largest * 0.7 && /^[\p{Lu}’' -]{4,}$/u.test(text) && !isDetail(text) && !isOnlyContact(text);
  const isCutHeadline = headlineJoiner(read);
  // A long name or job title takes two lines, and an address several.
  const phrases = joinWrapped(
    read,
    (upper, lower, first) =>
      isCutHeadline(upper, lower) || isCutTitle(upper.text, lower.text) || isCutAddress(upper, lower, first),
  );
  const findJob = ({ text: title }: Phrase) =>
    jobs.find(({ titre = "" }) => titre && lettersOf(titre) === lettersOf(title));
  const text = textsOf(toLines(phrases)).join("\n");
  const [email = "", ...otherEmails] = new Set(findEmails(text));
  const fields: Partial<Record<TextField, string>> = {};

  const fill = (field: TextField, value: string) => {
    if (fields[field] || !value) return false;
    if (field !== "dateNaissance" && field !== "age") fields[field] = value;
    else {
      const [, day = "", place = ""] =
        /^(?:née? le )?(.*?(?:\d{4}|\d\d ans))(?:,? (?:née? )?(?:à|in) (.+))?$/i.exec(value) ?? [];
      const birth = field === "age" ? day : toIsoDay(day);
      if (!birth || (place && fields.lieuNaissance)) return false;
      fields[field] = birth;
      if (place) fields.lieuNaissance = place;
    }
    return true;
  };

  const take = (detail: string) => {
    if (isDocumentTitle(detail) || isOnlyContact(detail)) return true;
    if (isAddressLine(detail) || splitAddress(detail).postal) return fill("adresse", detail);
    // "101 Antananarivo" below the street
    if (fields.adresse && /^\d{3}(?:\d\d)? \p{Lu}[^\d,]+$/u.test(detail)) {
      fields.adresse += `, ${detail}`;
      return true;
    }
    if (jobs.some(({ ville }) => ville && lettersOf(ville) === lettersOf(detail))) return fill("ville", detail);
    const [start, field] = unlabelledFields.find(([pattern]) => pattern.test(detail)) ?? [];
    return start !== undefined && field !== undefined && fill(field, detail.replace(start, ""));
  };

  const isForm = phrases.some(({ text }) => ["nom", "nomComplet"].includes(labelledFields.get(labelOf(text)) ?? ""));
  const heading = phrases.filter((phrase) => !isDetail(phrase.text) && !isOnlyContact(phrase.text));
  const { name, titre = phrases.find(findJob) ?? phrases.find(isInCapitals) } = isForm
    ? { name: undefined, titre: null }
    : readHeadline(heading, email);
  const details = phrases.filter((phrase) => phrase !== titre && phrase !== name);
  const wrapped = joinWrapped(details, (upper) => /[,:]$/.test(upper.text));
  const entries = textsOf(toLines(wrapped, " | ")).flatMap((line) =>
    line.replaceAll(" | :", " :").split(/\s+\|(?:\s+|$)/),
  );

  const others = otherEmails;
  for (let index = 0; index < entries.length; index++) {
    const entry = entries[index] ?? "";
    const field = labelledFields.get(labelOf(entry));
    const next = entries[index + 1] ?? "";
    const beside = entry.split(":").slice(1).join(":").trim();
    const below = isDetail(next) || isOnlyContact(next) ? "" : next;
    // A label without a value says nothing.
    if (field && (fill(field, beside || below) || !(beside || below))) {
      if (!beside && below) index++;
      continue;
    }
    const rest = (isAddressLine(entry) ? [entry] : splitDetails(entry)).filter((detail) => !take(detail)).join(" – ");
    const isAmongContacts = [entries[index - 1], next].some((line) => line && isOnlyContact(line));
    if (isAmongContacts && endsWithTown.test(rest) && fill("adresse", rest)) continue;
    if (rest) others.push(rest);
  }

  const { nomComplet, age, ...labelled } = fields;
  // The form has the date of birth alone.
  if (age) others.push(`Âge : ${age}`);
  const words = (nomComplet ?? name?.text ?? "").split(" ");
  const infos: Partial<CvContent> = {
    ...splitName(words, email),
    // A headline in capitals is often also the title of a job, which has its accents and its small letters.
    titre: (titre && isUpperCase(titre.text) && findJob(titre)?.titre) || (titre?.text ?? ""),
    ...labelled,
    ...(labelled.ville ? {} : splitAddress(labelled.adresse)),
    champsPersonnalises: others.filter((line) => ownField.test(line)).map(toOwnField),
    email,
    telephones: [...new Set(findTelephones(text))],
  };
  return { infos, others: others.filter((line) => !ownField.test(line)) };
};

const addressParts =
  /^(?<adresse>.+?), (?:(?<postal>\d{3}(?:\d\d)?),? |(?=\p{Lu})(?!Madagascar|France))(?<ville>[^\d,]+)$/u;

/** "Lot II M 45, Analamahitsy, 101 Antananarivo" or "Lot II M 45, Antananarivo", but not "Villa Soa, 101 rue du Port" */
const splitAddress = (address = "") => {
  if (/^\p{Lu}[\p{L}-]+$/u.test(address)) return { adresse: "", ville: address };
  const { adresse, postal = "", ville } = addressParts.exec(address)?.groups ?? {};
  return ville && !isAddressLine(ville) ? { adresse, postal, ville } : {};
};

/** "Directrice de la chaîne" above "logistique", but not a name above "comptable". */
const isCutTitle = (upper: string, lower: string) =>
  /^\p{Ll}[\p{L}’' -]+$/u.test(lower) && !isDetail(lower) && (/ \p{Ll}+$/u.test(upper) || /^et /.test(lower));

const labelOf = (entry: string) => lettersOf(entry.split(":")[0] ?? "");
