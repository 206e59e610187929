import { randomBytes } from "node:crypto";
import { type Own, ownedBy } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import type { Services } from "@platform/core/services";
import { collection, type Store } from "@platform/core/store";
import { inMinutes, isPast } from "@platform/core/time";
import type { PromoApplication } from "@/billing/records/checkout";
import { type PapiPaymentUpdate, type PapiProvider, paymentUpdatedEvent } from "@/billing/records/papiPayment";
import { moveCredits, subscriptionOf } from "../../workspace/espaceBilling";
import { creditPacks } from "../catalogue";
import { isPaidPlanScheduled, type PaidPlan, startPaidPeriod } from "../planChanges";

/** What one checkout link buys, at the price that the buyer was shown. */
export type Order = PaidPlan & { orderId: string; espaceId: number; promoApplication: PromoApplication };

export type Payment = Omit<PapiPaymentUpdate, "provider"> & {
  paymentId: number;
  espaceId: number;
  order: Order;
  /** Null when a promotion covers the whole order. */
  provider: PapiProvider | null;
  amountMga: number;
  dateExpiration: string;
};
export const payments = collection<Payment>()("payments", "paymentId");

const validMinutes = 30;

export const paymentRoom = (reference: string) => `payment:${reference}`;

export const findPayment = (store: Store, referencePaiement: string) =>
  store.acrossEspaces(payments).find({ referencePaiement });

/** A payment that nobody has answered in time has expired. */
export const statusOf = ({ status, dateExpiration }: Payment) =>
  status === "pending" && isPast(dateExpiration) ? "expired" : status;

const isGivenUp = (payment: Payment) => ["failed", "expired", "cancelled"].includes(statusOf(payment));

/** An order has at most one payment that is open, under review or paid. After a failed one it can have another. */
export const livePaymentOf = (own: Own, orderId: string) =>
  own(payments).find((payment) => payment.order.orderId === orderId && !isGivenUp(payment));

const sharePromotion = ({ promoApplication: { promo } }: Order, other: Order) =>
  promo !== null && promo.code === other.promoApplication.promo?.code;

const changesPlan = ({ action }: Order["change"]) => action !== "creditPurchase";

const livePaymentsBeside = (own: Own, { orderId }: Order) =>
  own(payments).where((payment) => payment.order.orderId !== orderId && !isGivenUp(payment));

/** A workspace gets each reduction once. */
export const refuseSpentReduction = (own: Own, order: Order) => {
  const spent = livePaymentsBeside(own, order).filter(({ status }) => status !== "pending");
  if (spent.some((payment) => sharePromotion(order, payment.order)))
    throw invalidField("promoCode", "Ce code promo est déjà utilisé par un autre paiement de cet espace.");
};

/** The open payments of other orders that would use the same promotion, or pay for the plan a second time. */
const obsoletePayments = (own: Own, order: Order) =>
  livePaymentsBeside(own, order).filter(
    ({ status, order: other }) =>
      status === "pending" &&
      (sharePromotion(order, other) || (changesPlan(order.change) && changesPlan(other.change))),
  );

/** A payment under review can still be accepted: the plan would be paid for twice. */
export const refuseDuringReview = (own: Own, change: Order["change"]) => {
  const reviewed = own(payments).where({ reviewRequired: true });
  if (changesPlan(change) && reviewed.some(({ order }) => changesPlan(order.change)))
    throw new Refusal(
      409,
      "invalidState",
      "Un paiement de votre abonnement est en cours de contrôle. Attendez son résultat.",
    );
};

const awaitsActivation = { status: "paid", provisioned: false, reviewRequired: false } as const;

/** A plan's price holds for the subscription that it was calculated from: another device may have paid meanwhile. */
const refuseOutdatedPrice = (own: Own, { change }: Order) => {
  if (!changesPlan(change)) return;
  const isPaid = own(payments)
    .where(awaitsActivation)
    .some(({ order }) => changesPlan(order.change));
  const isOtherPeriod = subscriptionOf(own).abonnementEspaceId !== change.abonnementActuel?.abonnementEspaceId;
  if (isPaid || isOtherPeriod || isPaidPlanScheduled(own))
    throw new Refusal(409, "invalidState", "Votre abonnement a changé entre-temps. Choisissez à nouveau votre offre.");
};

/**
 * The order's one payment. While it is still open, it takes the price and the means of payment last chosen. Unpaid
 * payments that it makes obsolete are cancelled, so that a form left open can no longer be paid.
 */
export const openPayment = (services: Services, terms: Pick<Payment, "order" | "provider" | "amountMga">) => {
  const { order, provider } = terms;
  const own = ownedBy(services.store, order.espaceId);
  const live = livePaymentOf(own, order.orderId);
  if (live && live.status !== "pending") return live;

  refuseDuringReview(own, order.change);
  refuseOutdatedPrice(own, order);
  refuseSpentReduction(own, order);
  const cancel = (payment: Payment) => changePayment(services, payment, { status: "cancelled" });
  obsoletePayments(own, order).forEach(cancel);
  const dateExpiration = inMinutes(validMinutes);
  if (live && provider) return own(payments).change(live.paymentId, { ...terms, dateExpiration });
  if (live) cancel(live);
  return own(payments).add({
    ...terms,
    dateExpiration,
    referencePaiement: `PAY-${randomBytes(8).toString("hex").toUpperCase()}`,
    status: "pending",
    transactionId: null,
    reviewRequired: false,
    provisioned: false,
  });
};

/** Null for a payment that never went through the provider. */
export const toUpdate = (payment: Payment): PapiPaymentUpdate | null => {
  const { referencePaiement, transactionId, provider, reviewRequired, provisioned } = payment;
  return (
    provider && { status: statusOf(payment), referencePaiement, transactionId, provider, reviewRequired, provisioned }
  );
};

/** Saves a change, and tells those who follow the payment. */
export const changePayment = ({ store, realtime }: Services, { paymentId }: Payment, changes: Partial<Payment>) => {
  const payment = store.acrossEspaces(payments).change(paymentId, changes);
  const update = toUpdate(payment);
  if (update) realtime.toGuests(paymentRoom(payment.referencePaiement), paymentUpdatedEvent, update);
  return payment;
};

export const listPaymentsToActivate = (store: Store) => store.acrossEspaces(payments).where(awaitsActivation);

/** Gives the workspace what it has paid for, once. */
export const activatePayment = (services: Services, paymentId: number) =>
  services.store.transaction(() => {
    const payment = services.store.acrossEspaces(payments).find({ paymentId, ...awaitsActivation });
    if (!payment) return;
    const { order, referencePaiement } = payment;
    const own = ownedBy(services.store, payment.espaceId);
    const pack = creditPacks.find(({ code }) => code === order.change.abonnementCible.codeAbonnement);
    if (pack) {
      const source = { referenceType: "paiement", referenceId: referencePaiement, idempotencyKey: referencePaiement };
      const reason = `Achat : ${pack.title}`;
      moveCredits(own, { ...source, entryType: "credit", quantiteCredits: pack.credits, reason }, pack.wallet);
    } else startPaidPeriod(own, order, { referencePaiement, montantPaye: order.promoApplication.finalAmount });
    changePayment(services, payment, { provisioned: true });
  });
