/*
 * Defines what a plan, an account's subscription and the preview of a change look like, and parses
 * the answers that carry them. The schemas build on each other: a subscription can hold the next
 * plan, and a preview holds the current subscription and the target plan. Most records are checked
 * in the same order: first their keys, then a few chosen members, then the rest. The checkout uses
 * the last parser for its own change of plan, with paths that start at that member.
 */
import * as v from "valibot";
import { answerParser, count, filledText, filledTextOrNull } from "@/core/records/answers";
import { isOfferCode } from "@/core/records/espace";
import { optionalId, recordId } from "@/core/records/inputs";
import { jsonObject, jsonValue } from "@/core/records/json";
import { amount, namedKeysObject } from "./namedKeys";

/**
 * `as const` keeps the literal type, which `v.literal` passes on to the inferred records.
 */
export const planGroup = "brevantil" as const;

export const billingCycles = ["monthly", "annual"] as const;
export type BillingCycle = (typeof billingCycles)[number];

/** Price zones, from the lowest income to the highest. */
export const billingZoneCodes = ["LIC", "LMC", "UMC", "HIC"] as const;
export type BillingZoneCode = (typeof billingZoneCodes)[number];

/** What a preview and a checkout link are asked for. The cycle concerns `Pro` only. */
export type OfferChoice = { codeAbonnement: string; cycleFacturation?: BillingCycle; espaceId: number | null };

/**
 * Gives the code in capitals, or null for whatever isn't two plain letters: "mg" becomes "MG",
 * "MDG" becomes null.
 */
export const normalizeBillingCountryCode = (value: unknown) => {
  if (typeof value !== "string" || !/^[A-Za-z]{2}$/.test(value)) return null;
  const code = value.toUpperCase();
  // These two have the right form but are refused. The test comes after the capitals, so "Zz" is
  // caught too.
  return code === "XX" || code === "ZZ" ? null : code;
};

export const offerType = v.picklist(["abonnement", "credit"]);
const offerCode = v.pipe(v.string(), v.check(isOfferCode));

/** The billing cycle has a message of its own. */
const describeFault = (path: string, message: string) => message || `La réponse abonnement est invalide à ${path}.`;

/**
 * Kept apart from the schema because it is used twice: for the members checked first and for the
 * full check.
 */
const planEntries = {
  abonnementId: recordId(),
  groupeAbonnement: v.literal(planGroup),
  codeAbonnement: offerCode,
  titreAbonnement: filledText,
  typeAbonnement: offerType,
  groupeAbonnementId: recordId(),
  prixAbonnement: amount,
  validiteAbonnement: amount,
  descriptionAbonnement: jsonValue,
  resumeAbonnement: filledText,
  abonnementMetadata: jsonObject,
  abonnementActif: v.boolean(),
  dateCreation: filledText,
  dateModification: filledText,
};
/**
 * `looseObject` matters here: it lets the members that aren't picked pass on to the full check,
 * where `v.object` would drop them and make them look missing.
 */
const planSchema = namedKeysObject(
  planEntries,
  v.pick(v.looseObject(planEntries), ["typeAbonnement", "abonnementMetadata"]),
);
export type SubscriptionPlan = v.InferOutput<typeof planSchema>;
export const parsePlanList = answerParser(v.array(planSchema), describeFault);

/**
 * A cycle outside the list gives "billingCycleInvalid" instead of the sentence with the path. Null
 * is accepted.
 */
const accountSubscriptionEntries = {
  kind: v.literal("abonnement"),
  cycleFacturation: v.nullable(v.picklist(billingCycles, "billingCycleInvalid")),
  espaceId: recordId(),
  nomEspace: filledText,
  utilisateursFactures: count,
  abonnementEspaceId: recordId(),
  utilisateurId: recordId(),
  abonnementId: optionalId,
  abonnementGroupeId: optionalId,
  groupeAbonnement: v.literal(planGroup),
  codeAbonnement: offerCode,
  titreAbonnement: filledText,
  typeAbonnement: offerType,
  prixAbonnement: amount,
  validiteAbonnement: amount,
  dateDebut: filledTextOrNull,
  dateExpiration: filledTextOrNull,
  referencePaiement: filledTextOrNull,
  abonnementSuivantId: optionalId,
  abonnementSuivant: v.nullable(planSchema),
  abonnementSuivantDateApplication: filledTextOrNull,
  finPeriode: v.boolean(),
  dateAnnulation: filledTextOrNull,
  creditUtilise: amount,
  montantPaye: amount,
  actif: v.boolean(),
  statut: v.picklist(["active", "periodEnd", "pendingPayment", "cancelled", "expired"]),
};
/**
 * These members are checked before the others, so a wrong `statut` is told ahead of a wrong
 * `nomEspace`, though it stands last in the entries.
 */
const accountSubscriptionSchema = namedKeysObject(
  accountSubscriptionEntries,
  v.pick(v.looseObject(accountSubscriptionEntries), [
    "kind",
    "abonnementId",
    "abonnementGroupeId",
    "abonnementSuivantId",
    "typeAbonnement",
    "statut",
  ]),
);
export type AccountSubscription = v.InferOutput<typeof accountSubscriptionSchema>;

/**
 * `abonnement` may be null, but its key must be there.
 */
const currentSubscriptionSchema = namedKeysObject({
  abonnement: v.nullable(accountSubscriptionSchema),
  actif: v.boolean(),
});
export type CurrentSubscription = v.InferOutput<typeof currentSubscriptionSchema>;
export const parseCurrentSubscription = answerParser(currentSubscriptionSchema, describeFault);

/**
 * The five numbers are only checked to be finite and not below 0. Nothing here compares `ratio`
 * with the durations.
 */
const prorationSchema = namedKeysObject({
  prixActuel: amount,
  prixCible: amount,
  dureeTotaleMs: amount,
  dureeRestanteMs: amount,
  ratio: amount,
});

/**
 * `action` and `changeType` use the same words but for one: "downgrade" in the first,
 * "scheduledDowngrade" in the second. Their agreement isn't checked. `dateApplication` may be
 * absent or null, `proratisation` absent but not null.
 */
const previewEntries = {
  action: v.picklist(["creditPurchase", "purchase", "samePlan", "upgrade", "downgrade"]),
  utilisateursFactures: recordId(),
  changeType: v.picklist(["creditPurchase", "purchase", "samePlan", "upgrade", "scheduledDowngrade"]),
  groupeAbonnement: v.literal(planGroup),
  abonnementActuel: v.nullable(accountSubscriptionSchema),
  abonnementCible: planSchema,
  creditUtilise: amount,
  montantDu: amount,
  paiementRequis: v.boolean(),
  immediat: v.boolean(),
  dateCalcul: filledText,
  dateApplication: v.optional(filledTextOrNull),
  proratisation: v.optional(prorationSchema),
};
/**
 * Without this order, a wrong `utilisateursFactures` would be told before a wrong `changeType`, as
 * it comes earlier in the entries.
 */
const previewSchema = namedKeysObject(previewEntries, v.pick(v.looseObject(previewEntries), ["action", "changeType"]));
export type SubscriptionPreview = v.InferOutput<typeof previewSchema>;
export const parseSubscriptionPreview = answerParser(previewSchema, describeFault);

/** The change of plan that a purchase makes. */
export const parseSubscriptionChange = answerParser(
  v.nullable(previewSchema),
  describeFault,
  "data.subscriptionChange",
);
