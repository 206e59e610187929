import * as v from "valibot";

// Field schemas that the records of human resources share.

/** A period whose end, if any, isn't before its start. `forward` puts the error under the end's field. */
export const endsAfterStart = (startsOn: string, endsOn: string | null) => !endsOn || endsOn >= startsOn;
export const endBeforeStart = "La date de fin ne peut pas précéder celle du début.";

/** A decimal text of at most two decimals, never negative. Beyond twelve digits the books would lose the cents. */
export const amountText = v.pipe(
  v.union([v.number(), v.string()]),
  v.transform(String),
  v.trim(),
  v.regex(/^\d{1,12}(?:\.\d{1,2})?$/, "Saisissez un montant positif, avec deux décimales au plus."),
  // Only a text without leading zeros reads as an amount.
  v.transform((text) => text.replace(/^0+(?=\d)/, "")),
);
