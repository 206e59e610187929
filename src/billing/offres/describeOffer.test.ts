import { requireOffer } from "@platform/areas/billing/catalogue";
import { expect, test } from "vitest";
import type { AccountSubscription, BillingCycle, SubscriptionPreview } from "../records/subscription";
import { describeOffer } from "./describeOffer";

/** Plans are written "Pro annual"; the action is the preview's, and a card without one has none. */
type Situation = {
  card: string;
  current?: string;
  next?: string;
  action?: SubscriptionPreview["action"];
  price?: number;
};

const planOf = (name: string) => {
  const cycle: BillingCycle = name.endsWith("annual") ? "annual" : "monthly";
  return { plan: requireOffer(name.replace(/ .*/, ""), cycle), cycle };
};

const describe = ({ card, current, next, action, price }: Situation) => {
  const { plan, cycle } = planOf(card);
  const abonnementCible = { ...plan, prixAbonnement: price ?? plan.prixAbonnement };
  const preview = { action, abonnementCible, montantDu: 13.5, paiementRequis: plan.prixAbonnement > 0 };
  const held = current && { ...planOf(current).plan, cycleFacturation: planOf(current).cycle };
  return describeOffer(
    { plan, preview: action ? (preview as SubscriptionPreview) : null },
    {
      cycle,
      current: held ? (held as Partial<AccountSubscription> as AccountSubscription) : null,
      scheduled: next ? { plan: planOf(next).plan, date: "2026-03-03" } : null,
    },
    current !== undefined,
  );
};

test.each<[Situation, string, "open" | "disabled"]>([
  [{ card: "Gratuit" }, "Commencer avec Gratuit", "open"],
  [{ card: "Pro" }, "Choisir l’offre Pro", "open"],
  [{ card: "Gratuit", current: "Gratuit", action: "samePlan" }, "Offre active", "disabled"],
  [{ card: "Pro", current: "Gratuit" }, "Basculer vers Pro", "disabled"],
  [{ card: "Pro", current: "Pro", action: "purchase" }, "Renouveler pour le prochain cycle", "open"],
  [{ card: "Pro", current: "Pro", next: "Gratuit", action: "purchase" }, "Renouveler pour le prochain cycle", "open"],
  [{ card: "Pro annual", current: "Pro", action: "upgrade" }, "Basculer vers Pro", "open"],
  [{ card: "Pro", current: "Pro annual", action: "downgrade" }, "Payer 13,50\u00a0$US et programmer Pro", "open"],
  [{ card: "Gratuit", current: "Pro", action: "downgrade" }, "Programmer Gratuit sans paiement", "open"],
  [{ card: "Pro", current: "Gratuit", next: "Pro", action: "upgrade" }, "Pro programmé au prochain cycle", "disabled"],
  [{ card: "Pro annual", current: "Gratuit", next: "Pro", action: "upgrade" }, "Pro est déjà programmé", "disabled"],
  [{ card: "ia25", current: "Gratuit", next: "Pro" }, "Acheter des crédits IA", "open"],
])("%j: %s, %s", (situation, actionLabel, state) => {
  expect(describe(situation)).toMatchObject({ actionLabel, isDisabled: state === "disabled" });
});

test.each<[Situation, object]>([
  [
    { card: "Pro annual", action: "upgrade", price: 100 },
    { price: "8,33\u00a0$US", annualPrice: "100,00\u00a0$US" },
  ],
  [{ card: "Pro annual", action: "upgrade", price: 12.06 }, { price: "1,01\u00a0$US" }],
  [{ card: "cvCredit" }, { price: "0,69\u00a0$US", priceUnit: "/crédit", annualPrice: null }],
  [{ card: "ia25" }, { price: "1,25\u00a0$US", priceUnit: "/pack" }],
])("the price of %j", (situation, shown) => {
  expect(describe(situation)).toMatchObject(shown);
});
