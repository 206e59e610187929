import * as v from "valibot";
import { emailFormat, requiredText } from "@/core/records/inputs";

// Field schemas that only the platform needs. Those that the forms share are in src/core/records/inputs.ts.

export const choice = <const Value extends string>(values: readonly Value[]) =>
  v.picklist(values, "Choisissez une valeur de la liste.");

export const flag = v.boolean("Choisissez oui ou non.");

/** Addresses are stored in lower case. */
export const emailAddress = v.pipe(requiredText(254), v.toLowerCase(), emailFormat);

/** A whole number, as a query writes it. */
export const queryNumber = v.pipe(v.string(), v.digits(), v.toNumber(), v.safeInteger());
