import * as v from "valibot";
import { amountUpTo, emailFormat, optionalText, requiredText, trimmedText } from "@/core/records/inputs";

// The fields that the CRM’s inputs share. They take what a form holds as well as what a request carries.

/** The revision that the record had when it was loaded. The platform refuses a change that comes with an older one. */
export const revision = requiredText(100);

/** Drawn once when a form opens, so that a retry creates no second record. */
export const requestKey = v.pipe(v.string(), v.uuid());

export type Creation<Input> = Input & { requestKey: string };
export type Update<Input> = Input & { revision: string };

/** For a form that changes a record as well as it creates one: a new record has no revision yet. */
export const withRevision = <Input, Output>(schema: v.GenericSchema<Input, Output>) =>
  v.intersect([schema, v.object({ revision: v.nullable(revision) })]);

export const optionalEmail = v.pipe(
  optionalText(180),
  v.check((text) => text === null || emailFormat.requirement.test(text), emailFormat.message),
);

export const boundedText = (shortest: number, longest: number) =>
  v.pipe(trimmedText(longest), v.minLength(shortest, `Saisissez ${shortest} caractères au moins.`));

/** The pieces of a text between its commas, trimmed, without the empty ones. */
export const splitAtCommas = (text: string) =>
  text
    .split(",")
    .map((piece) => piece.trim())
    .filter(Boolean);

export const amount = amountUpTo(999_999_999_999.99, 2);
