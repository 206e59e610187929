import * as v from "valibot";
import { amountUpTo, calendarDate, recordId, trimmedText, wholeNumber } from "@/core/records/inputs";

// Field schemas that the module’s inputs share. Each accepts its own output: a form sends what the platform reads.

/** The record with the default of each field that it lacks: a server may leave out what was never chosen. */
export const withDefaults = <Stored extends object>(record: Stored, defaults: Partial<Stored>): Stored => {
  const known = Object.entries(record).filter(([key, value]) => value !== null || !(key in defaults));
  return { ...defaults, ...(Object.fromEntries(known) as Stored) };
};

/** Trimmed text, which travels empty rather than null. */
export const textField = (longest: number) => v.nullish(trimmedText(longest), "");

export const dateField = v.pipe(
  calendarDate,
  v.check((date) => date >= "1900" && date < "2200", "Saisissez une date valide."),
);

/** A date, or the empty text. */
export const optionalDateField = v.pipe(
  v.nullish(v.string(), ""),
  v.check((date) => date === "" || v.is(dateField, date), "Saisissez une date valide."),
);

/** Four decimals, which is what the accounting keeps. It also clears the noise of a floating-point sum. */
export const roundAmount = (amount: number) => Math.round(amount * 10_000) / 10_000 + 0;

const amountMessage = "Saisissez un montant.";

/** A number, or the decimal text that installed applications still send. */
export const amountField = v.pipe(
  v.union([v.number(), v.pipe(v.string(), v.regex(/^-?(\d+(\.\d*)?|\.\d+)$/, amountMessage))], amountMessage),
  v.transform((amount) => roundAmount(Number(amount))),
  amountUpTo(1e11, 4),
);

/** An amount; null when the field is empty. */
export const optionalAmountField = v.pipe(
  v.nullish(v.union([v.number(), v.string()], amountMessage), ""),
  v.transform((amount) => (amount === "" ? null : amount)),
  v.nullable(amountField),
);

/** An amount; 0 when the field is empty. */
export const amountOrZeroField = v.pipe(
  optionalAmountField,
  v.transform((amount) => amount ?? 0),
);

const percentMessage = "Saisissez un pourcentage de 0 à 100.";
export const percentField = v.pipe(
  v.number(percentMessage),
  v.minValue(0, percentMessage),
  v.maxValue(100, percentMessage),
);

export const monthsField = wholeNumber(1, 1200);
export const orderField = wholeNumber(-100_000, 100_000);
export const colorField = v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i, "Choisissez une couleur."));

/** The id of a record; 0 and null stand for none. */
export const idOrNoneField = v.nullable(v.union([v.literal(0), recordId()]));
