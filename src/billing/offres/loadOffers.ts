import type {
  AccountSubscription,
  BillingCycle,
  OfferChoice,
  SubscriptionPlan,
  SubscriptionPreview,
} from "../records/subscription";
import { subscriptionsApi } from "../subscriptionsApi";

export type OffersRequest = {
  group: string;
  /** Null for that of the workspace's own plan. */
  cycle: BillingCycle | null;
  codes: readonly string[] | null;
  prefix: string | null;
  /** The workspace whose plan and prices are wanted; null for the public prices alone. */
  espaceId: number | null;
  /** Whether the member may change the plan; only then does the platform tell what that would cost. */
  mayChange: boolean;
};

export type ScheduledPlan = { plan: SubscriptionPlan; date: string };

/** The cycle travels with the prices, so that a card never shows one cycle's price as the other's. */
export type Offers = {
  cycle: BillingCycle;
  cards: { plan: SubscriptionPlan; preview: SubscriptionPreview | null }[];
  current: AccountSubscription | null;
  scheduled: ScheduledPlan | null;
};

export const isPro = ({ codeAbonnement }: SubscriptionPlan) => codeAbonnement === "Pro";

export const offerChoice = (plan: SubscriptionPlan, cycle: BillingCycle, espaceId: number): OfferChoice => ({
  codeAbonnement: plan.codeAbonnement,
  ...(isPro(plan) && { cycleFacturation: cycle }),
  espaceId,
});

/** All that the cards show: the plans, what each would cost the workspace, and the plan that it has. */
export const loadOffers = async (request: OffersRequest): Promise<Offers> => {
  const currentPlan = loadCurrentPlan(request);
  const cycle = request.cycle ?? (await currentPlan)?.cycleFacturation ?? "monthly";
  const [cards, current] = await Promise.all([loadCards(request, cycle), currentPlan]);
  return { cycle, cards, current, scheduled: current && checkScheduledPlan(current) };
};

const loadCards = async ({ group, codes, prefix, espaceId, mayChange }: OffersRequest, cycle: BillingCycle) => {
  const loadPreview = async (plan: SubscriptionPlan) => {
    if (espaceId === null || !mayChange || plan.typeAbonnement === "credit") return null;
    return subscriptionsApi.preview(offerChoice(plan, cycle, espaceId)).catch((error: unknown) => {
      console.error(`Aperçu abonnement ${plan.codeAbonnement} indisponible.`, error);
      return null;
    });
  };
  const plans = (await subscriptionsApi.plans(group, cycle)).filter(
    ({ codeAbonnement: code }) => (!codes || codes.includes(code)) && code.startsWith(prefix ?? ""),
  );
  return Promise.all(plans.map(async (plan) => ({ plan, preview: await loadPreview(plan) })));
};

const loadCurrentPlan = async ({ group, espaceId }: OffersRequest) => {
  if (espaceId === null) return null;
  const { abonnement, actif } = await subscriptionsApi.current(group, espaceId);
  if (actif && !abonnement) throw new Error("Un abonnement marqué actif doit contenir son contrat complet.");
  return actif ? abonnement : null;
};

const checkScheduledPlan = (current: AccountSubscription): ScheduledPlan | null => {
  const { abonnementSuivantId: id, abonnementSuivant: plan, abonnementSuivantDateApplication: date } = current;
  if (id === null) {
    if (plan || date) throw new Error("Le plan programmé est présent sans identifiant d’abonnement.");
    return null;
  }
  if (!plan) throw new Error("Le détail du plan programmé est absent.");
  if (plan.abonnementId !== id) throw new Error("L’identifiant du plan programmé est incohérent.");
  if (!date) throw new Error("La date d’application du plan programmé est absente.");
  if (Number.isNaN(Date.parse(date))) throw new Error("La date d’application du plan programmé est invalide.");
  return { plan, date };
};
