/*
 * Builds what the platform sells as records of one shape: the free plan, the Pro plan and the
 * credit packs. The free plan is a constant, while Pro is built on each call because its price
 * depends on the billing cycle and the zone. Packs are kept in a compact table and turned into the
 * same shape, so a caller tells plans from packs by `typeAbonnement`. A lookup by code searches
 * that same list, so an offer that is looked up carries the price that is listed.
 */
import { orRefuse } from "@platform/core/refusal";
import type { OfferComparisonData } from "@/billing/records/offerComparison";
import {
  type BillingCycle,
  type BillingZoneCode,
  planGroup,
  type SubscriptionPlan,
} from "@/billing/records/subscription";
import type { PlanCode } from "@/core/records/espace";
import type { Wallet } from "../workspace/espaceBilling";

/** The zone of a workspace whose billing country isn't verified. */
export const internationalZone: BillingZoneCode = "HIC";

/** In USD for one member. A year costs 20 % less than twelve months. */
export const proPrices: Record<BillingZoneCode, Record<BillingCycle, number>> = {
  LIC: { monthly: 1.5, annual: 14.4 },
  LMC: { monthly: 2.5, annual: 24 },
  UMC: { monthly: 3.5, annual: 33.6 },
  HIC: { monthly: 4.5, annual: 43.2 },
};

/** The countries of each lower zone; any other is in the international one. */
export const zoneCountries: Partial<Record<BillingZoneCode, string[]>> = {
  LIC: "AF BF BI CD CF ER ET GM GW KP LR MG ML MW MZ NE RW SD SL SO SS SY TD TG UG YE".split(" "),
  LMC: `AO BD BJ BO BT CG CI CM CV DJ EG FM GH GN HN HT IN JO KE KG KH KI KM LA LB LK LS MA MM MR NG NI NP PG PH PK PS SB
    SN ST SZ TJ TL TN TZ UZ VN VU WS ZM ZW`.split(/\s+/),
  UMC: `AL AM AR AZ BA BR BW BY BZ CN CO CR CU DM DO DZ EC FJ GA GD GE GQ GT ID IQ IR JM KZ LC LY MD ME MH MK MN MU MV MX
    MY NA PE PY RS SR SV TH TM TO TR TV UA VC XK ZA`.split(/\s+/),
};

/** What a plan adds to the workspace's AI wallet for each period. Unused credits don't carry over. */
export const includedAiCredits: Record<PlanCode, number> = { Gratuit: 0, Pro: 100 };
/**
 * Not tied to `cycleDays`: a Pro plan bought for 365 days still announces credits renewed after
 * 30.
 */
export const aiPeriodDays = 30;

/**
 * The Pro offer shows its name and the comparison lists it whole, so a new wording here reaches
 * both.
 */
export const unlimitedExports: OfferComparisonData["capacites"][number] = {
  codeCapability: "tasmioUnlimitedExports",
  nomCapability: "Exports TASMIO illimités",
  descriptionCapability: "Les CV, lettres et demandes se téléchargent en PDF sans dépenser de crédit.",
  plansAutorises: ["Pro"],
};

/**
 * Days, not calendar months: twelve monthly periods cover 360 days, one annual period 365.
 */
const cycleDays: Record<BillingCycle, number> = { monthly: 30, annual: 365 };
const publishedAt = "2026-01-05T08:00:00.000Z";

/**
 * Packs get the plan group too, so the group doesn't separate them from plans.
 */
const common = {
  groupeAbonnement: planGroup,
  groupeAbonnementId: 1,
  abonnementActif: true,
  dateCreation: publishedAt,
  dateModification: publishedAt,
} as const;

/**
 * Each call to `listOffers` returns this same object, so changing it in one place would change it
 * for all callers.
 */
const freePlan: SubscriptionPlan = {
  ...common,
  abonnementId: 1,
  codeAbonnement: "Gratuit",
  titreAbonnement: "Gratuit",
  typeAbonnement: "abonnement",
  prixAbonnement: 0,
  validiteAbonnement: cycleDays.monthly,
  resumeAbonnement: "Pour démarrer votre activité, sans limite de durée.",
  descriptionAbonnement: [
    { icon: "LayoutGrid", label: "Toutes les applications", detail: "Activez celles dont votre espace a besoin." },
    { icon: "History", label: "Journal d’audit", detail: "Qui a fait quoi dans votre espace." },
    { icon: "Download", label: "Exports TASMIO et IA à la demande", detail: "Payés en crédits, selon votre usage." },
  ],
  abonnementMetadata: {},
};

/**
 * The id and the code are the same for both cycles and all zones, so the code alone doesn't say
 * what was chosen: the cycle must travel with it. The price is for one member. In zone LIC a year
 * costs 14.4, which is 12 × 1.5 = 18 less 20 %.
 */
const proPlan = (cycle: BillingCycle, zone: BillingZoneCode): SubscriptionPlan => ({
  ...common,
  abonnementId: 2,
  codeAbonnement: "Pro",
  titreAbonnement: "Pro",
  typeAbonnement: "abonnement",
  prixAbonnement: proPrices[zone][cycle],
  validiteAbonnement: cycleDays[cycle],
  resumeAbonnement: "Pour une équipe qui produit des documents chaque jour.",
  descriptionAbonnement: [
    { icon: "Check", label: "Tout le plan Gratuit", detail: "Facturé par membre actif." },
    { icon: "Download", label: unlimitedExports.nomCapability, detail: "Vos PDF ne coûtent plus de crédit." },
    {
      icon: "Sparkles",
      label: `${includedAiCredits.Pro} crédits IA inclus`,
      detail: `Pour l’espace, renouvelés tous les ${aiPeriodDays} jours.`,
    },
  ],
  abonnementMetadata: { cycleFacturation: cycle },
});

/**
 * `price` is in USD for the whole pack, not for one credit.
 */
export type CreditPack = { id: number; code: string; title: string; wallet: Wallet; credits: number; price: number };

/**
 * The ids go on from the plans' 1 and 2, as all offers share one list. A larger AI pack costs less
 * per credit: 1.25 / 25 = 0.05, 4.5 / 100 = 0.045 and 20 / 500 = 0.04.
 */
export const creditPacks: CreditPack[] = [
  { id: 3, code: "cvCredit", title: "Crédit document", wallet: "documents", credits: 1, price: 0.69 },
  { id: 4, code: "ia25", title: "25 crédits IA", wallet: "ia", credits: 25, price: 1.25 },
  { id: 5, code: "ia100", title: "100 crédits IA", wallet: "ia", credits: 100, price: 4.5 },
  { id: 6, code: "ia500", title: "500 crédits IA", wallet: "ia", credits: 500, price: 20 },
];

const packSummaries: Record<Wallet, string> = {
  documents: "Un téléchargement de CV, de lettre ou de demande en PDF.",
  ia: "Un crédit par suggestion ou rédaction demandée à l’IA.",
};

/**
 * The validity of 0 goes with credits that don't expire. The offer doesn't hold the wallet itself,
 * just its summary and the number of credits.
 */
const packOffer = ({ id, code, title, wallet, credits, price }: CreditPack): SubscriptionPlan => ({
  ...common,
  abonnementId: id,
  codeAbonnement: code,
  titreAbonnement: title,
  typeAbonnement: "credit",
  prixAbonnement: price,
  validiteAbonnement: 0,
  resumeAbonnement: packSummaries[wallet],
  descriptionAbonnement: [
    { icon: "Check", label: "Sans expiration" },
    { icon: "Users", label: "Pour tous les membres de l’espace" },
  ],
  abonnementMetadata: { credits },
});

/** All that is sold. The cycle and the zone set the price of `Pro`. */
export const listOffers = (cycle: BillingCycle = "monthly", zone: BillingZoneCode = internationalZone) => [
  freePlan,
  proPlan(cycle, zone),
  ...creditPacks.map(packOffer),
];

/**
 * An omitted cycle or zone arrives as `undefined`, which triggers the defaults of `listOffers`:
 * "Pro" alone gives the monthly price of zone HIC, 4.5. Codes are compared exactly, case included.
 */
export const requireOffer = (code: string, cycle?: BillingCycle, zone?: BillingZoneCode) =>
  orRefuse(
    listOffers(cycle, zone).find(({ codeAbonnement }) => codeAbonnement === code),
    "Cette offre n’existe pas.",
  );
