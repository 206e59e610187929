/*
 * Describes the billing country records: the status that the server returns, with its price and
 * any request, and the input of the form. Answers are held to strict objects, where an unknown key
 * is an error, while the input is normalized before it is sent.
 */
import * as v from "valibot";
import { answerParser } from "@/core/records/answers";
import { recordId } from "@/core/records/inputs";
import { billingZoneCodes, normalizeBillingCountryCode } from "./subscription";

/**
 * Accepts a code only in its normalized form: one that normalizing would alter is refused, not
 * corrected.
 */
const countryCode = v.pipe(
  v.string(),
  v.check((code) => normalizeBillingCountryCode(code) === code),
);
/**
 * Positive, with two decimals at most: 12.34 equals its own rounding to hundredths, 12.345
 * doesn't.
 */
const price = v.pipe(
  v.number(),
  v.gtValue(0),
  v.maxValue(99_999_999),
  v.check((amount) => Math.round(amount * 100) / 100 === amount),
);

const requestSchema = v.strictObject({
  espaceId: recordId(),
  codePays: countryCode,
  adresseFacturation: v.string(),
  paysIP: v.nullable(countryCode),
  paysPaiement: v.nullable(countryCode),
  statut: v.picklist(["pending", "approved", "rejected"]),
  eligible: v.boolean(),
  motifDecision: v.nullable(v.string()),
  demandeLe: v.pipe(v.string(), v.isoTimestamp()),
});
export type BillingCountryRequest = v.InferOutput<typeof requestSchema>;

const statusSchema = v.strictObject({
  tarif: v.strictObject({
    codeZone: v.picklist(billingZoneCodes),
    mensuelUSD: price,
    annuelUSD: price,
    codePays: v.nullable(countryCode),
    eligible: v.boolean(),
  }),
  demande: v.nullable(requestSchema),
  paysSuggere: v.nullable(countryCode),
});
export type BillingCountryStatus = v.InferOutput<typeof statusSchema>;

export const parseBillingCountryStatus = answerParser(
  statusSchema,
  () => "La réponse du pays de facturation est invalide.",
);

/**
 * A null or unusable code becomes an empty string, so both fail with the same message. The minimum
 * length of the address ignores outer spaces, but the maximum counts them, and the address is
 * passed on untrimmed.
 */
export const billingCountryInputSchema = v.object({
  codePays: v.pipe(
    v.nullable(v.string()),
    v.transform((code) => normalizeBillingCountryCode(code) ?? ""),
    v.nonEmpty("Sélectionnez un code pays valide."),
  ),
  adresseFacturation: v.pipe(
    v.string(),
    v.check((address) => address.trim().length >= 5, "Saisissez une adresse d’au moins 5 caractères."),
    v.maxLength(2000, "L’adresse ne doit pas dépasser 2 000 caractères."),
  ),
});
export type BillingCountryInput = v.InferOutput<typeof billingCountryInputSchema>;
