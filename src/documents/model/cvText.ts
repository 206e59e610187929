/*
 * Prepares the short texts that a CV prints: joined fields, numbered section titles, capitalised
 * words, telephone numbers and language levels. formatSectionTitle picks the numeral function from
 * the chosen style. The language helpers depend on the order of languageLevels, and a language's
 * mode decides between its own text and the label of its level.
 */
import type { CvLanguage } from "../records/cv";
import type { CvRender } from "../records/cvRender";

/** Joins the texts that are not empty. */
export const joinFilled = (texts: string[], separator: string) => texts.filter(Boolean).join(separator);

/**
 * The values must run from largest to smallest, with pairs such as CM before D, because
 * toRomanNumeral takes as much as it can at each step. 1994 becomes M, CM, XC, IV.
 */
const romanNumerals = Object.entries({
  M: 1000,
  CM: 900,
  D: 500,
  CD: 400,
  C: 100,
  XC: 90,
  L: 50,
  XL: 40,
  X: 10,
  IX: 9,
  V: 5,
  IV: 4,
  I: 1,
});

export const toRomanNumeral = (number: number) => {
  // Keeps the number between 1 and 3999: 0 gives "I", and 5000 gives "MMMCMXCIX".
  let rest = Math.min(3999, Math.max(1, Math.floor(number)));
  let numeral = "";
  for (const [letters, value] of romanNumerals) {
    numeral += letters.repeat(Math.floor(rest / value));
    rest %= value;
  }
  return numeral;
};

/** A to Z, then AA, AB… */
export const toAlphaNumeral = (number: number) => {
  let numeral = "";
  // The digits run from 1 to 26 without a zero, hence each `rest - 1`. For 28, 27 % 26 is 1 and
  // gives B; the rest is then 1 and puts A before it: "AB".
  for (let rest = Math.max(1, Math.floor(number)); rest > 0; rest = Math.floor((rest - 1) / 26))
    numeral = String.fromCharCode(65 + ((rest - 1) % 26)) + numeral;
  return numeral;
};

/** The title behind its number, counted from 1. */
export const formatSectionTitle = (
  title: string | null | undefined,
  index: number,
  titles?: Partial<CvRender["titles"]>,
) => {
  const text = String(title ?? "").trim();
  const style = titles?.numberingStyle ?? "none";
  if (!text || style === "none") return text;
  const numeral = style === "alpha" ? toAlphaNumeral : style === "roman" ? toRomanNumeral : String;
  // Only a missing separator becomes a full stop; one stored as empty text stays empty. In roman
  // style, index 4 gives "IV. Formation".
  return `${numeral(index)}${titles?.numberingSeparator ?? "."} ${text}`;
};

export const capitalizeWords = (text?: string | null) =>
  (text ?? "")
    .split(" ")
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(" ");

export const joinTelephones = (telephones: unknown) =>
  Array.isArray(telephones)
    ? joinFilled(
        telephones.map((number) => String(number ?? "").trim()),
        " · ",
      )
    : "";

export const languageLevels = ["Débutant", "Élémentaire", "Intermédiaire", "Avancé", "Courant"];

/**
 * Levels count from 1, so 3 is "Intermédiaire". A level of 0, 6 or NaN finds no entry and gives
 * empty text.
 */
export const languageLevelLabel = (level: number) => languageLevels[level - 1] ?? "";

export const isTextLanguage = ({ mode }: CvLanguage) => mode === "text";

/** Whether the level is drawn. One that was never chosen isn’t: the graphic would say that the language is not spoken. */
export const drawsLevel = ({ niveau }: CvLanguage, { languages }: CvRender) =>
  languages.format === "graphic" && Number(niveau) > 0;

export const languageDisplayText = (language: CvLanguage) =>
  isTextLanguage(language) ? String(language.text ?? "").trim() : languageLevelLabel(Number(language.niveau));
