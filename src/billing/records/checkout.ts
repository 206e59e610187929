/*
 * Checks what the server answers about a checkout, and throws an error with a French sentence that
 * names the faulty path. A paid answer goes through the main schema first, and its change of plan
 * is then read by the subscription's own parser. A free one takes a longer way: it must show zeros
 * and a promotion, then passes the same paid check with a temporary amount, and gets its 0 back at
 * the end. The final check concerns the answer that closes a free checkout.
 */
import * as v from "valibot";
import { answerParser, faultyKey, filledText, filledTextOrNull, openObject, plainObject } from "@/core/records/answers";
import { ApiProtocolError } from "@/core/records/apiErrors";
import { optionalId, recordId } from "@/core/records/inputs";
import { amount, sortedKeysObject } from "./namedKeys";
import { offerType, parseSubscriptionChange, planGroup } from "./subscription";

/** The parameters of a checkout link, which go back to the platform unchanged and in this order. */
export const signedParameters = ["sku", "docid", "exbo", "ts", "sig"] as const;

export const invalidPayment = (path: string) => `La réponse paiement est invalide à ${path}.`;

/**
 * `url` is the one member that `signedParameters` doesn't list.
 */
export type CheckoutLink = { url: string; sku: string; docid: string; exbo: 0 | 1; ts: number; sig: string };

const promoSchema = sortedKeysObject({
  type: v.picklist(["percent", "fixed", "freeTrial", "freeShipping"]),
  promoId: recordId(),
  code: filledText,
  value: amount,
  label: filledText,
});
export type CheckoutPromo = v.InferOutput<typeof promoSchema>;

/**
 * `promo` is null when no promotion applies. The paid way accepts that, the free way doesn't.
 */
const promoApplicationSchema = sortedKeysObject({
  promo: v.nullable(promoSchema),
  discountAmount: amount,
  finalAmount: amount,
});
export type PromoApplication = v.InferOutput<typeof promoApplicationSchema>;

const breakdownSchema = sortedKeysObject({
  kind: offerType,
  originalPrice: amount,
  amountDue: amount,
  creditUtilise: amount,
  promoDiscount: amount,
  promoCode: filledTextOrNull,
  promoLabel: filledTextOrNull,
  total: amount,
});
export type PaymentBreakdown = v.InferOutput<typeof breakdownSchema>;

/**
 * The number of keys is compared before their names, so one key too many is told at "data" and not
 * at the key: 12 keys against the 11 expected here. An amount of 0 fails at "data.montant".
 */
const checkoutSchema = sortedKeysObject({
  espaceId: optionalId,
  codeAbonnement: filledText,
  montant: v.pipe(amount, v.gtValue(0)),
  titreAbonnement: filledText,
  groupeAbonnement: v.literal(planGroup),
  resumeAbonnement: filledText,
  checkoutItem: sortedKeysObject({
    kind: offerType,
    code: filledText,
    title: filledText,
    summary: filledText,
    group: filledText,
    price: amount,
    amountDue: amount,
    originalPrice: amount,
    creditUtilise: amount,
    promoCode: filledTextOrNull,
    promoLabel: filledTextOrNull,
    promoDiscount: amount,
    paymentBreakdown: breakdownSchema,
    basePath: filledTextOrNull,
    changeType: filledTextOrNull,
  }),
  checkoutToken: filledText,
  paymentBreakdown: breakdownSchema,
  promoApplication: promoApplicationSchema,
  // Read afterwards: its faults are told in the subscription's words.
  subscriptionChange: v.unknown(),
});
const parsePaidCheckout = answerParser(checkoutSchema, invalidPayment);

export const parseCheckout = (data: unknown) => {
  const checkout = parsePaidCheckout(data);
  // Replaces the unread member by its checked form. Null stays null.
  return { ...checkout, subscriptionChange: parseSubscriptionChange(checkout.subscriptionChange) };
};
export type Checkout = ReturnType<typeof parseCheckout>;

const invalidFreeCheckout = (path: string) => `La réponse checkout gratuit est invalide à ${path}.`;
const parseRecord = answerParser(plainObject, invalidFreeCheckout);

/** Whatever is free is so throughout, by a promotion. */
const checkFreeCheckout = answerParser(
  v.pipe(
    v.looseObject({ checkoutItem: plainObject, paymentBreakdown: plainObject, promoApplication: plainObject }),
    faultyKey(({ checkoutItem, paymentBreakdown, promoApplication }) => {
      // The comparison is strict, so a missing amount or the text "0" counts as due. Whichever of
      // the conditions fails, the fault is told at "data.montant".
      const amounts = [checkoutItem.price, paymentBreakdown.total, promoApplication.finalAmount];
      return (amounts.some((due) => due !== 0) || promoApplication.promo === null) && "montant";
    }),
  ),
  invalidFreeCheckout,
);

/** Like `parseCheckout`, but accepts an amount of 0 when a promotion covers the whole price. */
export const parseZeroAmountCheckout = (data: unknown): Checkout => {
  const record = parseRecord(data);
  // A missing amount or one in text also goes this way, and is told in the words of the paid
  // checkout.
  if (record.montant !== 0) return parseCheckout(record);

  // Must come before the full check, which accepts a null promotion and would let such a checkout
  // through as free.
  checkFreeCheckout(record);
  // The schema wants more than 0, so 1 takes the place of the amount while the other members get
  // their full check.
  const checkout = parseCheckout({ ...record, montant: 1 });
  // Read only now, when the discount is known to be a number. A promotion that takes nothing off
  // can't explain a price of 0.
  if (checkout.promoApplication.discountAmount === 0)
    throw new ApiProtocolError(invalidFreeCheckout("data.promoApplication"), 200);
  return { ...checkout, montant: 0 };
};

/**
 * A fault at the root means an unreadable answer. A fault in a member, such as a status "pending",
 * means that the checkout isn't complete.
 */
export const checkZeroFinalizeResult = answerParser(
  openObject({
    status: v.literal("completed"),
    referenceTransaction: filledText,
    codeProduit: filledText,
    typeProduit: v.picklist(["abonnement", "credit", "module"]),
  }),
  (path) =>
    path === "data"
      ? "La validation interne du checkout a retourné une réponse invalide."
      : "La validation interne du checkout n’est pas complète.",
);
