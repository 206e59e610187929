/*
 * Leads a member from a chosen offer to a checkout, and settles an order that costs nothing. An
 * offer first becomes a signed link; opening the link prices it and puts the order behind a token.
 * Later steps send that token instead of an amount, so the price comes from the platform and not
 * from the browser. The right to manage the workspace's billing is tested again at each step,
 * since it may change in between. An order above zero is left to the payment routes, which use the
 * same tokens.
 */
import type { Area, RouteContext } from "@platform/core/area";
import { ticketsOf } from "@platform/core/auth/tickets";
import { formatDay } from "@platform/core/calendar/formatDay";
import { dayOf } from "@platform/core/calendar/todayOf";
import { invalidRequest, orRefuse, Refusal } from "@platform/core/refusal";
import { type UserCaller, userScope } from "@platform/core/scopes";
import Big from "big.js";
import * as v from "valibot";
import type { Checkout, PaymentBreakdown } from "@/billing/records/checkout";
import type { BillingCycle } from "@/billing/records/subscription";
import { parseInput, requiredText } from "@/core/records/inputs";
import { type BilledEspace, billedEspace, offerChoiceInput } from "../billedEspace";
import { previewChange, refuseIfPaidPlanIsScheduled } from "../planChanges";
import { createCheckoutLink, readCheckoutLink } from "./checkoutLinks";
import {
  activatePayment,
  changePayment,
  livePaymentOf,
  type Order,
  openPayment,
  refuseDuringReview,
  refuseSpentReduction,
} from "./payments";
import { applyPromotion } from "./promotions";

/** What a checkout token stands for. A quote gives a new token, which also holds the price in MGA. */
export const checkoutTokens = ticketsOf<{ order: Order; amountMga?: number }>("checkout", 60);

export const tokenInput = v.object({ checkoutToken: requiredText(200) });

export const checkouts: Area = ({ get, post }) => {
  post("/paiements/checkout-link", userScope, (context) => {
    const offer = parseInput(offerChoiceInput, context.body);
    // Called for its refusals: the price is dropped, as the link holds no amount.
    priceOffer(billedEspace(context, offer.espaceId, "espace.billing.manage"), offer);
    return createCheckoutLink(context.store, offer);
  });

  get("/paiements/checkout", userScope, (context): Checkout => {
    const { store, query } = context;
    const link = readCheckoutLink(store, query);
    const { orderId, espaceId, cycleFacturation } = link;
    const billed = billedEspace(context, espaceId, "espace.billing.manage");
    // Each opening gives a new token, even for an order and a price that haven't changed.
    const answer = (order: Order) => toCheckout(order, billed, checkoutTokens.open(store, { order }).key);

    const live = livePaymentOf(billed.own, orderId);
    // A paid order whose final amount is 0 passes this test and is answered below.
    if (live?.status === "paid" && live.order.promoApplication.finalAmount > 0)
      throw new Refusal(
        409,
        "invalidState",
        "Cette commande est déjà réglée. Choisissez à nouveau votre offre pour un autre achat.",
      );
    // A free order answers again after a lost answer, and one under review only leads to its outcome: both keep their price.
    if (live && live.status !== "pending") return answer(live.order);

    // A pending payment doesn't fix the price: it's worked out again, with the promotion given
    // this time.
    const change = priceOffer(billed, link);
    // The promotion applies to what is due once the rest of the current plan is taken off, not to
    // the full price.
    const promoApplication = applyPromotion(store, query.promoCode?.trim() ?? "", change.montantDu);
    const order = { orderId, espaceId, cycleFacturation, change, promoApplication };
    refuseSpentReduction(billed.own, order);
    return answer(order);
  });

  post("/paiements/checkouts/zero/finalize", userScope, (context) => {
    const { order } = requireCheckout(context, parseInput(tokenInput, context.body).checkoutToken);
    // The amount is the one kept with the token, not one from the request.
    if (order.promoApplication.finalAmount > 0)
      throw new Refusal(402, "paymentRequired", "Cette commande doit être réglée.");
    // This may be a payment that the order already has, so its review is tested before it's marked
    // as paid.
    const payment = openPayment(context, { order, provider: null, amountMga: 0 });
    if (payment.reviewRequired) throw new Refusal(409, "invalidState", "Ce paiement est en cours de contrôle.");
    // Paid first, then activated: a stop between the two leaves a paid payment, which the next
    // start of the platform activates.
    changePayment(context, payment, { status: "paid" });
    activatePayment(context, payment.paymentId);
    const { codeAbonnement: codeProduit, typeAbonnement: typeProduit } = order.change.abonnementCible;
    return { status: "completed", referenceTransaction: payment.referencePaiement, codeProduit, typeProduit };
  });
};

/** The checkout behind a token, for a member who may still buy for its workspace. */
export const requireCheckout = (context: RouteContext & UserCaller, token: string) => {
  const expired = "Cette commande a expiré. Choisissez à nouveau votre offre.";
  const { content } = orRefuse(checkoutTokens.find(context.store, token), expired);
  // Holding a token isn't enough: another member who sends it is refused without the right to buy.
  billedEspace(context, content.order.espaceId, "espace.billing.manage");
  return content;
};

const priceOffer = (billed: BilledEspace, offer: { codeAbonnement: string; cycleFacturation: BillingCycle }) => {
  const change = previewChange(billed, offer.codeAbonnement, offer.cycleFacturation);
  if (!change.paiementRequis) throw invalidRequest("Cette offre ne demande aucun paiement.");
  // Credits may be bought while a paid plan waits for its start, as they don't change the
  // subscription.
  if (change.action !== "creditPurchase") refuseIfPaidPlanIsScheduled(billed.own);
  refuseDuringReview(billed.own, change);
  return change;
};

/**
 * The final amount appears as `montant`, `price` and `total`. All three come from `finalAmount`,
 * so they can't differ.
 */
const toCheckout = (order: Order, { own, espace }: BilledEspace, checkoutToken: string) => {
  const { espaceId, change, cycleFacturation, promoApplication } = order;
  const { typeAbonnement: kind, codeAbonnement, titreAbonnement, groupeAbonnement } = change.abonnementCible;
  const { promo, discountAmount, finalAmount } = promoApplication;
  const members = `${change.utilisateursFactures} membre${change.utilisateursFactures > 1 ? "s" : ""}`;
  const period = cycleFacturation === "annual" ? "Un an" : "Un mois";
  // Who has bought the plan on another device sees that this is the next period.
  const start = change.dateApplication ? `, à partir du ${formatDay(dayOf(own, change.dateApplication))}` : "";
  const content = kind === "credit" ? change.abonnementCible.resumeAbonnement : `${period} pour ${members}${start}.`;
  // Nothing else on the checkout page says which of a person’s workspaces is paid for.
  const summary = `Espace « ${espace.nom} ». ${content}`;
  // The original price is rebuilt from what is due and the credit taken off: 160.8 + 12 gives
  // 172.8. `Big` adds in decimals, since binary numbers can leave a stray fraction, as in 0.1 +
  // 0.2. The promotion is listed apart and isn't part of `amountDue`.
  const amounts = {
    kind,
    originalPrice: Big(change.montantDu).plus(change.creditUtilise).toNumber(),
    creditUtilise: change.creditUtilise,
    amountDue: change.montantDu,
    promoDiscount: discountAmount,
    promoCode: promo?.code ?? null,
    promoLabel: promo?.label ?? null,
  };
  const paymentBreakdown: PaymentBreakdown = { ...amounts, total: finalAmount };
  return {
    espaceId,
    codeAbonnement,
    montant: finalAmount,
    titreAbonnement,
    groupeAbonnement,
    resumeAbonnement: summary,
    checkoutItem: {
      ...amounts,
      code: codeAbonnement,
      title: titreAbonnement,
      summary,
      group: groupeAbonnement,
      price: finalAmount,
      paymentBreakdown,
      basePath: null,
      changeType: change.changeType,
    },
    checkoutToken,
    paymentBreakdown,
    promoApplication,
    subscriptionChange: kind === "credit" ? null : change,
  };
};
