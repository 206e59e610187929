import {
  type FieldReader,
  field,
  listOf,
  nullable,
  oneOf,
  readBoolean,
  readJsonObject,
  readJsonValue,
  readNonEmptyString,
  readNonNegativeInteger,
  readNullablePositiveInteger,
  readPositiveInteger,
  readWithMessage,
  requireApiObject,
  type ValueReader,
} from "@/core/records/checks";
import { isOfferCode } from "@/core/records/espace";
import { namedKeys, readAmount, readTextOrNull, strictRecord, textThat } from "./strictRecord";

export const planGroup = "brevantil" as const;

export const billingCycles = ["monthly", "annual"] as const;
export type BillingCycle = (typeof billingCycles)[number];

/** Price zones, from the lowest income to the highest. */
export const billingZoneCodes = ["LIC", "LMC", "UMC", "HIC"] as const;
export type BillingZoneCode = (typeof billingZoneCodes)[number];

/** What a preview and a checkout link are asked for. The cycle concerns `Pro` only. */
export type OfferChoice = { codeAbonnement: string; cycleFacturation?: BillingCycle; espaceId: number | null };

export const normalizeBillingCountryCode = (value: unknown) => {
  if (typeof value !== "string" || !/^[A-Za-z]{2}$/.test(value)) return null;
  const code = value.toUpperCase();
  return code === "XX" || code === "ZZ" ? null : code;
};

export const readPlanGroup = oneOf([planGroup] as const);
export const readOfferType = oneOf(["abonnement", "credit"] as const);
const readOfferCode = textThat(isOfferCode);

const readCycle: FieldReader<BillingCycle | null> = (record, key) => {
  const cycle = [null, ...billingCycles].find((known) => known === record[key]);
  if (cycle === undefined) throw new Error("billingCycleInvalid");
  return cycle;
};

const subscriptionAnswer =
  <Value>(read: ValueReader<Value>) =>
  (value: unknown, path = "data") =>
    readWithMessage(
      () => read(value, path),
      (failed) => `La réponse abonnement est invalide à ${failed}.`,
    );

export const parsePlan = subscriptionAnswer(
  strictRecord(
    namedKeys,
    {
      abonnementId: readPositiveInteger,
      groupeAbonnement: readPlanGroup,
      codeAbonnement: readOfferCode,
      titreAbonnement: readNonEmptyString,
      typeAbonnement: readOfferType,
      groupeAbonnementId: readPositiveInteger,
      prixAbonnement: readAmount,
      validiteAbonnement: readAmount,
      descriptionAbonnement: field(readJsonValue),
      resumeAbonnement: readNonEmptyString,
      abonnementMetadata: field(readJsonObject),
      abonnementActif: readBoolean,
      dateCreation: readNonEmptyString,
      dateModification: readNonEmptyString,
    },
    ["typeAbonnement", "abonnementMetadata"],
  ),
);
export type SubscriptionPlan = ReturnType<typeof parsePlan>;

export const parsePlanList = subscriptionAnswer(listOf(parsePlan));

export const parseAccountSubscription = subscriptionAnswer(
  strictRecord(
    namedKeys,
    {
      kind: oneOf(["abonnement"] as const),
      cycleFacturation: readCycle,
      espaceId: readPositiveInteger,
      nomEspace: readNonEmptyString,
      utilisateursFactures: readNonNegativeInteger,
      abonnementEspaceId: readPositiveInteger,
      utilisateurId: readPositiveInteger,
      abonnementId: readNullablePositiveInteger,
      abonnementGroupeId: readNullablePositiveInteger,
      groupeAbonnement: readPlanGroup,
      codeAbonnement: readOfferCode,
      titreAbonnement: readNonEmptyString,
      typeAbonnement: readOfferType,
      prixAbonnement: readAmount,
      validiteAbonnement: readAmount,
      dateDebut: readTextOrNull,
      dateExpiration: readTextOrNull,
      referencePaiement: readTextOrNull,
      abonnementSuivantId: readNullablePositiveInteger,
      abonnementSuivant: field(nullable(parsePlan)),
      abonnementSuivantDateApplication: readTextOrNull,
      finPeriode: readBoolean,
      dateAnnulation: readTextOrNull,
      creditUtilise: readAmount,
      montantPaye: readAmount,
      actif: readBoolean,
      statut: oneOf(["active", "periodEnd", "pendingPayment", "cancelled", "expired"] as const),
    },
    ["kind", "abonnementId", "abonnementGroupeId", "abonnementSuivantId", "typeAbonnement", "statut"],
  ),
);
export type AccountSubscription = ReturnType<typeof parseAccountSubscription>;

export const parseCurrentSubscription = subscriptionAnswer(
  strictRecord(namedKeys, { abonnement: field(nullable(parseAccountSubscription)), actif: readBoolean }),
);
export type CurrentSubscription = ReturnType<typeof parseCurrentSubscription>;

const readProration = strictRecord(namedKeys, {
  prixActuel: readAmount,
  prixCible: readAmount,
  dureeTotaleMs: readAmount,
  dureeRestanteMs: readAmount,
  ratio: readAmount,
});
export type SubscriptionProration = ReturnType<typeof readProration>;

const readRequiredPreview = strictRecord(
  namedKeys,
  {
    action: oneOf(["creditPurchase", "purchase", "samePlan", "upgrade", "downgrade"] as const),
    utilisateursFactures: readPositiveInteger,
    changeType: oneOf(["creditPurchase", "purchase", "samePlan", "upgrade", "scheduledDowngrade"] as const),
    groupeAbonnement: readPlanGroup,
    abonnementActuel: field(nullable(parseAccountSubscription)),
    abonnementCible: field(parsePlan),
    creditUtilise: readAmount,
    montantDu: readAmount,
    paiementRequis: readBoolean,
    immediat: readBoolean,
    dateCalcul: readNonEmptyString,
  },
  ["action", "changeType"],
);

export type SubscriptionPreview = ReturnType<typeof readRequiredPreview> & {
  dateApplication?: string | null;
  proratisation?: SubscriptionProration;
};

export const parseSubscriptionPreview = subscriptionAnswer((value, path): SubscriptionPreview => {
  const record = requireApiObject(value, path);
  const { dateApplication, proratisation, ...required } = record;
  return {
    ...readRequiredPreview(required, path),
    ...(dateApplication !== undefined && { dateApplication: readTextOrNull(record, "dateApplication", path) }),
    ...(proratisation !== undefined && { proratisation: readProration(proratisation, `${path}.proratisation`) }),
  };
});
