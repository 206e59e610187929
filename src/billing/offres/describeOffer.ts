import Big from "big.js";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import type { SubscriptionPlan, SubscriptionPreview } from "../records/subscription";
import { isPro, type Offers } from "./loadOffers";

const usd = (amount: string | number) => formatAccountingAmount(amount, "USD");

export type OfferDescription = ReturnType<typeof describeOffer>;

/** What one card says, and whether its action is open. `isMember`: somebody is signed in, with an active workspace. */
export const describeOffer = (
  { plan, preview }: Offers["cards"][number],
  { cycle, current, scheduled }: Omit<Offers, "cards">,
  isMember: boolean,
) => {
  const hasCycle = (other: unknown) => !isPro(plan) || other === cycle;
  const isActive = current?.codeAbonnement === plan.codeAbonnement && hasCycle(current.cycleFacturation);
  const next = scheduled?.plan;
  const isScheduled = next?.abonnementId === plan.abonnementId && hasCycle(next.abonnementMetadata.cycleFacturation);
  const isPack = plan.typeAbonnement === "credit";
  const blockedBy = next && next.prixAbonnement > 0 && !isPack && !isScheduled ? next : null;
  const lacksQuote = isPro(plan) && isMember && !preview;
  const price = (preview?.abonnementCible ?? plan).prixAbonnement;
  const isAnnual = isPro(plan) && cycle === "annual";
  const isRenewable = preview?.action === "purchase";
  const title = plan.titreAbonnement;

  const actionLabel = () => {
    if (isPack) return plan.codeAbonnement.startsWith("ia") ? "Acheter des crédits IA" : "Acheter un crédit document";
    if (isActive) return isRenewable ? "Renouveler pour le prochain cycle" : "Offre active";
    if (isScheduled) return `${title} programmé au prochain cycle`;
    if (blockedBy) return `${blockedBy.titreAbonnement} est déjà programmé`;
    if (preview?.action === "downgrade") return downgradeLabel(preview, title);
    if (price <= 0) return `Commencer avec ${title}`;
    return preview?.action === "upgrade" || current ? `Basculer vers ${title}` : `Choisir l’offre ${title}`;
  };

  return {
    isActive,
    isScheduled,
    lacksQuote,
    price: usd(isAnnual ? Big(price).div(12).toFixed(2) : price),
    priceUnit: isPack ? packUnit(plan) : "/ utilisateur / mois",
    annualPrice: isAnnual ? usd(price) : null,
    actionLabel: actionLabel(),
    isDisabled: (isActive && !isRenewable) || lacksQuote || isScheduled || blockedBy !== null,
  };
};

const downgradeLabel = ({ paiementRequis, montantDu }: SubscriptionPreview, title: string) =>
  paiementRequis ? `Payer ${usd(montantDu)} et programmer ${title}` : `Programmer ${title} sans paiement`;

/** The price is the whole pack's: it is a credit's only when the pack holds one. */
const packUnit = ({ abonnementMetadata: { credits } }: SubscriptionPlan) =>
  typeof credits === "number" && credits > 1 ? "/pack" : "/crédit";
