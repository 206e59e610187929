/*
 * Turns the stored identity and contact data of a CV into trimmed texts and into rows ready to
 * print. identityTexts reads the raw fields through cvFieldText, and birthRows and buildInfoRows
 * make rows of its result. collectCustomFields merges the two ways in which custom fields are
 * stored. An empty text means "nothing to print" throughout, and filledRows drops such rows at the
 * end.
 */
import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import { formatBirthDate } from "../../model/cvDates";
import type { OptionalField } from "../../model/cvModel";
import { joinFilled, joinTelephones } from "../../model/cvText";
import type { Cv, CvContent } from "../../records/cv";
import type { BirthDateFormat } from "../../records/cvRender";
import { parseListValue, parseRecordList } from "../../records/sectionContent";
import type { CvIconName } from "./CvIcon";

export type LabelledRow = { label: string; value: string };
export type ContactRow = { icon: CvIconName; value: string };

/**
 * Trimming turns a field of mere spaces into an empty text, which the emptiness tests in this
 * module rely on.
 */
export const cvFieldText = (value: unknown) => formatPrimitiveValue(value, "modèle TASMIO").trim();

/** No line ends inside a number, nor at the spaces that French puts inside its quotes and before these signs. */
export const withNoBreakSpaces = (text: string) => text.replace(/(?<=\d) (?=\d)|(?<=«) | (?=[%€:;!?»])/g, "\u00a0");

export const filledRows = <Row extends { value: string }>(rows: Row[]) => rows.filter(({ value }) => value !== "");

/** The identity and contact data as trimmed texts, ready to print; empty where the CV has none. */
export const identityTexts = (content: CvContent, birthDateFormat?: BirthDateFormat) => {
  // Kept apart so that the stored text can still be printed when formatBirthDate gives an empty
  // result.
  const birthDate = cvFieldText(content.dateNaissance);
  return {
    lastName: cvFieldText(content.nom),
    firstName: cvFieldText(content.prenom),
    job: cvFieldText(content.titre),
    email: cvFieldText(content.email),
    phones: withNoBreakSpaces(joinTelephones(parseListValue(content.telephones))),
    address: joinFilled([content.adresse, content.postal, content.ville].map(cvFieldText), ", "),
    birthDate: formatBirthDate(birthDate, birthDateFormat) || birthDate,
    birthPlace: cvFieldText(content.lieuNaissance),
    licence: cvFieldText(content.permisConduire),
    nationality: cvFieldText(content.nationalite),
    sex: cvFieldText(content.sexe),
    civilStatus: cvFieldText(content.etatCivil),
    identityCard: cvFieldText(content.cin),
  };
};

/**
 * Looked up by the exact text. Any other value finds nothing, and birthRows then avoids a sentence
 * that would need the agreement.
 */
const bornBySex = new Map([
  ["Homme", "né"],
  ["Masculin", "né"],
  ["Femme", "née"],
  ["Féminin", "née"],
]);

/** The birth date and place: one sentence when the sex gives its agreement, else a row each. */
export const birthRows = ({ content, render }: Cv): (LabelledRow & ContactRow)[] => {
  const { birthDate, birthPlace, sex } = identityTexts(content, render.dates.birthDateFormat);
  const isAge = render.dates.birthDateFormat === "age";
  const dateRow = { icon: "calendar", label: isAge ? "Âge" : "Naissance", value: birthDate } as const;
  const born = bornBySex.get(sex);
  // The sentence needs all three parts: "Femme", "24 janvier 1995" and "Toliara" give "née le 24
  // janvier 1995 à Toliara". An age stands before the participle instead of after it.
  if (born && birthDate && birthPlace)
    return [
      {
        ...dateRow,
        value: isAge ? `${birthDate}, ${born} à ${birthPlace}` : `${born} le ${birthDate} à ${birthPlace}`,
      },
    ];
  return filledRows([dateRow, { icon: "place", label: "Lieu de naissance", value: birthPlace }]);
};

/**
 * The labels go from the preferred one to the last resort; the first that is not blank wins.
 */
const customRow = (value: unknown, ...labels: unknown[]): LabelledRow => ({
  label: labels.map(cvFieldText).find(Boolean) ?? "Champ personnalisé",
  value: cvFieldText(value),
});

/** The person's own fields, then the flat `custom_…` keys of older records. An emptied field hides its old key too. */
export const collectCustomFields = (content: CvContent, champsOptionnels: OptionalField[] = []) => {
  // Emptied fields must stay in this list, because their ids are what keeps the old flat keys out
  // below. Their own rows are dropped only by filledRows at the end.
  const fields = parseRecordList(content.champsPersonnalises).filter(({ id }) => id);
  // A key that ends in `_label` holds the label of another key, so it gets no row of its own.
  const flatKeys = Object.keys(content).filter(
    (key) => key.startsWith("custom_") && !key.endsWith("_label") && !fields.some(({ id }) => id === key),
  );
  return filledRows([
    ...fields.map(({ value, label }) => customRow(value, label)),
    ...flatKeys.map((key) =>
      customRow(content[key], content[`${key}_label`], champsOptionnels.find(({ id }) => id === key)?.label),
    ),
  ]);
};

/**
 * Unlike birthRows, this gives the birth date and the birth place a row each, whatever the sex.
 * Without a format the date is shown as an age.
 */
export const buildInfoRows = (
  content: CvContent,
  champsOptionnels?: OptionalField[],
  { birthDateFormat = "age" }: { birthDateFormat?: BirthDateFormat } = {},
): LabelledRow[] => {
  const identity = identityTexts(content, birthDateFormat);
  return filledRows([
    { label: "Email", value: identity.email },
    { label: "Téléphone", value: identity.phones },
    { label: "Adresse", value: identity.address },
    { label: birthDateFormat === "age" ? "Âge" : "Naissance", value: identity.birthDate },
    { label: "Lieu de naissance", value: identity.birthPlace },
    { label: "Permis", value: identity.licence },
    { label: "Nationalité", value: identity.nationality },
    { label: "Sexe", value: identity.sex },
    { label: "État civil", value: identity.civilStatus },
    { label: "CIN", value: identity.identityCard },
    ...collectCustomFields(content, champsOptionnels),
  ]);
};
