/*
 * Reads dates written in several forms and prints them in French, in words, in figures or as an
 * age. Parsing yields day, month and year as text, or null, and the birth-date functions build on
 * that result: one computes the age, the other formats the parts or falls back on the original
 * text. Formatting also accepts incomplete parts, so a date without a day or month can still be
 * printed.
 */
import type { CvRender } from "../records/cvRender";
import { joinFilled } from "./cvText";

export const frenchMonthNames = [
  "janvier",
  "février",
  "mars",
  "avril",
  "mai",
  "juin",
  "juillet",
  "août",
  "septembre",
  "octobre",
  "novembre",
  "décembre",
];
export const frenchShortMonthNames = [
  "janv.",
  "févr.",
  "mars",
  "avr.",
  "mai",
  "juin",
  "juil.",
  "août",
  "sept.",
  "oct.",
  "nov.",
  "déc.",
];

type DateParts = { jour: string; mois: string; annee: string };

type DateFormat = {
  format?: CvRender["dates"]["formatKind"];
  length?: CvRender["dates"]["formatLength"];
  numbersSeparator?: string;
  numbersYear?: string;
};

/**
 * Tried in order. The first takes "1990-05-12" and has no end anchor, so a time may follow it; the
 * second takes "12/5/90", day first. Neither checks ranges, which is why ageFromBirthDate tests
 * day and month itself.
 */
const datePatterns = [
  /^(?<annee>\d{4})-(?<mois>\d\d)-(?<jour>\d\d)/,
  /^(?<jour>\d\d?)[/.\- ](?<mois>\d\d?)[/.\- ](?<annee>\d{2,4})$/,
];

/** An empty part stays empty. */
export const twoDigits = (part?: string | number | null) => (part ? String(part).padStart(2, "0") : "");

export const parseCvDate = (value?: string | null): DateParts | null => {
  const text = String(value ?? "").trim();
  const { jour, mois, annee } = datePatterns.map((pattern) => pattern.exec(text)).find(Boolean)?.groups ?? {};
  if (jour && mois && annee) return { jour, mois, annee };

  // The engine's parser invents what is missing: it reads "vers 1990" as the first of January.
  const date = /\b\d\d?\b/.test(text) && /\b\d{4}\b/.test(text) ? new Date(text) : null;
  // A text that the engine can't read gives a Date whose time is NaN, not an exception, so it has
  // to be tested.
  if (!date || Number.isNaN(date.getTime())) return null;
  return { jour: twoDigits(date.getDate()), mois: twoDigits(date.getMonth() + 1), annee: String(date.getFullYear()) };
};

/** In letters, a day shows only with its month and a month only with its year. */
export const formatDateParts = ({ jour, mois, annee, ...options }: Partial<DateParts> & DateFormat) => {
  const year = String(annee ?? "");
  if (options.format === "nombre") {
    const parts = [twoDigits(jour), twoDigits(mois), options.numbersYear === "2" ? year.slice(-2) : year];
    return joinFilled(parts, options.numbersSeparator || "/");
  }
  // Month "05" gives index 4, "mai". An empty month gives -1 and a missing one NaN; neither finds
  // a name, so the next line returns the year alone.
  const month = (options.length === "short" ? frenchShortMonthNames : frenchMonthNames)[Number(mois) - 1];
  return month && year ? joinFilled([twoDigits(jour), month, year], " ") : year;
};

/** Whole years by the calendar; null for a date that can't be read or whose century is unknown. */
export const ageFromBirthDate = (value?: string | null) => {
  const birth = parseCvDate(value);
  // This one test refuses both a failed parse, where the length is undefined, and a two-digit year
  // such as "90".
  if (birth?.annee.length !== 4) return null;
  const [day, month] = [Number(birth.jour), Number(birth.mois)];
  if (day < 1 || day > 31 || month < 1 || month > 12) return null;
  const today = new Date();
  // The days decide only when the months are equal, because a difference of 0 falls through to
  // them. For a birthday on 20 June seen on 5 June, that gives 0, then -15, so one year is taken
  // off. On the birthday itself the result is 0 and nothing is.
  const isBeforeBirthday = (today.getMonth() + 1 - month || today.getDate() - day) < 0;
  return today.getFullYear() - Number(birth.annee) - (isBeforeBirthday ? 1 : 0);
};

const birthDateFormats: Record<string, DateFormat> = {
  short: { length: "short" },
  numericSlash4: { format: "nombre", numbersSeparator: "/" },
  numericSlash2: { format: "nombre", numbersSeparator: "/", numbersYear: "2" },
  numericDash4: { format: "nombre", numbersSeparator: "-" },
  numericDash2: { format: "nombre", numbersSeparator: "-", numbersYear: "2" },
  numericDot4: { format: "nombre", numbersSeparator: "." },
  numericDot2: { format: "nombre", numbersSeparator: ".", numbersYear: "2" },
};

/** A date that can't be read is shown as it was written. */
export const formatBirthDate = (value?: string | null, format = "age") => {
  if (!value) return "";
  if (format === "age") {
    const age = ageFromBirthDate(value);
    return age === null ? String(value) : `${age} ans`;
  }
  const parts = parseCvDate(value);
  // A format without an entry in birthDateFormats spreads nothing, which leaves the full month
  // names: "12 mai 1990".
  return parts ? formatDateParts({ ...parts, ...birthDateFormats[format] }) : String(value);
};
