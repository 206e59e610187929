/*
 * Prices a change of subscription and, once it is paid, writes the new period. previewChange
 * compares the wanted offer with the current period and decides between an immediate change and
 * one that waits for the period's end. Its result travels with the payment to startPaidPeriod,
 * which relies on the decision and the credit in it instead of calculating them again. Both sides
 * work on the workspace's stored periods, where one without a purchase is a free plan and one with
 * a future start is scheduled.
 */
import { membres } from "@platform/core/accounts";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { isPast, now } from "@platform/core/time";
import Big from "big.js";
import {
  type AccountSubscription,
  type BillingCycle,
  planGroup,
  type SubscriptionPlan,
  type SubscriptionPreview,
} from "@/billing/records/subscription";
import { abonnements, type StoredSubscription, subscribe, subscriptionOf } from "../workspace/espaceBilling";
import type { BilledEspace } from "./billedEspace";
import { billingZoneOf } from "./billingCountry";
import { requireOffer } from "./catalogue";

const dayMs = 86_400_000;

const billedMembers = (own: Own) => own(membres).where({ status: "active" }).length;

/** The periods that haven't started yet, the nearest first. */
const scheduledPeriods = (own: Own) => own(abonnements).where(({ dateDebut }) => !isPast(dateDebut));

/** The plan of a period, at the price that was paid for it. */
const planOf = ({ codeAbonnement, purchase }: StoredSubscription): SubscriptionPlan => ({
  ...requireOffer(codeAbonnement, purchase?.cycleFacturation),
  ...(purchase && { prixAbonnement: purchase.prixAbonnement }),
});

export const accountSubscriptionOf = ({ own, espace, utilisateurId }: BilledEspace): AccountSubscription => {
  const current = subscriptionOf(own);
  const [next] = scheduledPeriods(own);
  const plan = planOf(current);
  // A scheduled period without a purchase is the free plan, so the paid one is ending. A scheduled
  // paid period is a continuation and leaves the status "active".
  const isEnding = next !== undefined && !next.purchase;
  return {
    kind: "abonnement",
    cycleFacturation: current.purchase?.cycleFacturation ?? null,
    espaceId: espace.espaceId,
    nomEspace: espace.nom,
    utilisateursFactures: billedMembers(own),
    abonnementEspaceId: current.abonnementEspaceId,
    utilisateurId,
    abonnementId: plan.abonnementId,
    abonnementGroupeId: plan.groupeAbonnementId,
    groupeAbonnement: planGroup,
    codeAbonnement: plan.codeAbonnement,
    titreAbonnement: plan.titreAbonnement,
    typeAbonnement: plan.typeAbonnement,
    prixAbonnement: plan.prixAbonnement,
    validiteAbonnement: plan.validiteAbonnement,
    dateDebut: current.dateDebut,
    dateExpiration: current.dateExpiration,
    referencePaiement: current.purchase?.referencePaiement ?? null,
    abonnementSuivantId: next?.abonnementId ?? null,
    abonnementSuivant: next ? planOf(next) : null,
    abonnementSuivantDateApplication: next?.dateDebut ?? null,
    finPeriode: isEnding,
    dateAnnulation: null,
    creditUtilise: current.purchase?.creditUtilise ?? 0,
    montantPaye: current.purchase?.montantPaye ?? 0,
    actif: true,
    statut: isEnding ? "periodEnd" : "active",
  };
};

/** What is left of the current period's value, which an upgrade takes off its price. */
const prorate = ({ dateDebut, dateExpiration, montantPaye, creditUtilise }: AccountSubscription, price: Big) => {
  // Both dates are needed here: a missing one parses to NaN, which Big refuses. previewChange gets
  // this far only when the current period has a purchase.
  const end = Date.parse(dateExpiration ?? "");
  const dureeTotaleMs = end - Date.parse(dateDebut ?? "");
  const dureeRestanteMs = Math.max(0, end - Date.now());
  const ratio = Big(dureeRestanteMs).div(dureeTotaleMs);
  // Credit from an earlier upgrade also paid for this period, so it counts as value. With 18 paid,
  // no earlier credit and 15 of 30 days left, the ratio is 0.5 and the credit 9. The credit uses
  // the unrounded ratio; the six decimals are only for the result.
  const paid = Big(montantPaye).plus(creditUtilise);
  return {
    credit: paid.times(ratio).round(2),
    proratisation: {
      prixActuel: paid.toNumber(),
      prixCible: price.toNumber(),
      dureeTotaleMs,
      dureeRestanteMs,
      ratio: ratio.round(6).toNumber(),
    },
  };
};

/** What buying an offer would cost the workspace, and when it would apply. */
export const previewChange = (billed: BilledEspace, code: string, cycle: BillingCycle): SubscriptionPreview => {
  const current = accountSubscriptionOf(billed);
  const target = requireOffer(code, cycle, billingZoneOf(billed.own));
  const isPack = target.typeAbonnement === "credit";
  // A credit pack is bought once for the workspace, while a plan is priced per active member: 4.5
  // for four members makes 18.
  const price = Big(target.prixAbonnement).times(isPack ? 1 : current.utilisateursFactures);

  const preview = (action: SubscriptionPreview["action"], credit = Big(0)): SubscriptionPreview => {
    // These two actions wait for the current period's end, which becomes their application date.
    // startPaidPeriod reads the resulting "immediat" to know whether to cut the current period
    // short.
    const isScheduled = action === "purchase" || action === "downgrade";
    return {
      action,
      changeType: action === "downgrade" ? "scheduledDowngrade" : action,
      utilisateursFactures: current.utilisateursFactures,
      groupeAbonnement: planGroup,
      abonnementActuel: current,
      abonnementCible: target,
      creditUtilise: credit.toNumber(),
      montantDu: price.minus(credit).toNumber(),
      paiementRequis: price.gt(credit),
      immediat: !isScheduled,
      dateCalcul: now(),
      dateApplication: isScheduled ? current.dateExpiration : null,
    };
  };

  if (isPack) return preview("creditPurchase");
  // No billing cycle means that the current period wasn't bought, so there is nothing to prorate
  // or wait for.
  if (current.cycleFacturation === null) return preview(price.eq(0) ? "samePlan" : "upgrade");
  if (price.eq(0)) return preview("downgrade");
  // The same cycle again is a renewal: it is paid now, in full, and follows the current period.
  if (cycle === current.cycleFacturation) return preview("purchase");
  if (cycle === "monthly") return preview("downgrade");
  // What remains is a move from monthly to annual. With a credit of 9 against a price of 100, the
  // upgrade costs 91 and starts at once.
  const { credit, proratisation } = prorate(current, price);
  // A month that is worth more than the year (the team has shrunk) runs to its end, so that nothing paid is lost.
  return credit.gte(price) ? preview("purchase") : { ...preview("upgrade", credit), proratisation };
};

/**
 * A scheduled free plan has no purchase and doesn't count: it may still be replaced.
 */
export const isPaidPlanScheduled = (own: Own) => scheduledPeriods(own).some(({ purchase }) => purchase);

export const refuseIfPaidPlanIsScheduled = (own: Own) => {
  if (isPaidPlanScheduled(own))
    throw new Refusal(409, "invalidState", "Un plan déjà payé est programmé : il ne peut pas être remplacé.");
};

/** A plan change as it was priced: kept with its payment until the activation. */
export type PaidPlan = { change: SubscriptionPreview; cycleFacturation: BillingCycle };

/** Starts a paid period. An upgrade replaces the current one, which its price took into account; anything else follows it. */
export const startPaidPeriod = (
  own: Own,
  { change, cycleFacturation }: PaidPlan,
  payment: { referencePaiement: string; montantPaye: number },
) => {
  const periods = own(abonnements);
  // A paid period overrides a planned return to the free plan. It is removed before the end dates
  // are read below, so that it has no part in the new start.
  for (const { abonnementEspaceId, purchase } of scheduledPeriods(own))
    if (!purchase) periods.remove(abonnementEspaceId);

  const current = subscriptionOf(own);
  // An upgrade ends the current period now, before the latest end is looked for. Otherwise the new
  // period would start only after the one whose remaining value was already taken off its price.
  if (change.immediat && current.purchase) periods.change(current.abonnementEspaceId, { dateExpiration: now() });

  // A period without an end counts as 0 and delays nothing. The new start is the latest end, or
  // now if all have passed: with 10 days left, a renewal starts in 10 days.
  const ends = periods.all().map(({ dateExpiration }) => (dateExpiration ? Date.parse(dateExpiration) : 0));
  const start = Math.max(Date.now(), ...ends);
  const { prixAbonnement, validiteAbonnement } = change.abonnementCible;
  // The monthly price per member is derived for an annual plan, so 48 a year gives 4. The purchase
  // keeps the full 48, which planOf later shows instead of the catalogue's price.
  return subscribe(own, "Pro", {
    dateDebut: new Date(start).toISOString(),
    dateExpiration: new Date(start + validiteAbonnement * dayMs).toISOString(),
    validiteJours: validiteAbonnement,
    prixUtilisateurUSD: Big(prixAbonnement)
      .div(cycleFacturation === "annual" ? 12 : 1)
      .round(2)
      .toNumber(),
    purchase: { ...payment, cycleFacturation, prixAbonnement, creditUtilise: change.creditUtilise },
  });
};
