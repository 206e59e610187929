import {
  apiDataError,
  field,
  isPlainObject,
  nullable,
  oneOf,
  readNonEmptyString,
  readNullablePositiveInteger,
  readPositiveInteger,
  readWithMessage,
  requireApiObject,
} from "@/core/records/checks";
import { readAmount, readPositiveAmount, readTextOrNull, sortedKeys, strictRecord } from "./strictRecord";
import { parseSubscriptionPreview, readOfferType, readPlanGroup } from "./subscription";

/** The parameters of a checkout link, which go back to the platform unchanged and in this order. */
export const signedParameters = ["sku", "docid", "exbo", "ts", "sig"] as const;

export const invalidPayment = (path: string) => `La réponse paiement est invalide à ${path}.`;

export type CheckoutLink = { url: string; sku: string; docid: string; exbo: 0 | 1; ts: number; sig: string };

const readPromo = strictRecord(
  sortedKeys,
  {
    promoId: readPositiveInteger,
    code: readNonEmptyString,
    type: oneOf(["percent", "fixed", "freeTrial", "freeShipping"] as const),
    value: readAmount,
    label: readNonEmptyString,
  },
  ["type"],
);
export type CheckoutPromo = ReturnType<typeof readPromo>;

const readPromoApplication = strictRecord(sortedKeys, {
  promo: field(nullable(readPromo)),
  discountAmount: readAmount,
  finalAmount: readAmount,
});
export type PromoApplication = ReturnType<typeof readPromoApplication>;

const readBreakdown = strictRecord(sortedKeys, {
  kind: readOfferType,
  originalPrice: readAmount,
  amountDue: readAmount,
  creditUtilise: readAmount,
  promoDiscount: readAmount,
  promoCode: readTextOrNull,
  promoLabel: readTextOrNull,
  total: readAmount,
});
export type PaymentBreakdown = ReturnType<typeof readBreakdown>;

const readItem = strictRecord(sortedKeys, {
  kind: readOfferType,
  code: readNonEmptyString,
  title: readNonEmptyString,
  summary: readNonEmptyString,
  group: readNonEmptyString,
  price: readAmount,
  amountDue: readAmount,
  originalPrice: readAmount,
  creditUtilise: readAmount,
  promoCode: readTextOrNull,
  promoLabel: readTextOrNull,
  promoDiscount: readAmount,
  paymentBreakdown: field(readBreakdown),
  basePath: readTextOrNull,
  changeType: readTextOrNull,
});

const readCheckout = strictRecord(sortedKeys, {
  espaceId: readNullablePositiveInteger,
  codeAbonnement: readNonEmptyString,
  montant: readPositiveAmount,
  titreAbonnement: readNonEmptyString,
  groupeAbonnement: readPlanGroup,
  resumeAbonnement: readNonEmptyString,
  checkoutItem: field(readItem),
  checkoutToken: readNonEmptyString,
  paymentBreakdown: field(readBreakdown),
  promoApplication: field(readPromoApplication),
  // Read afterwards: its failures carry the subscription's message.
  subscriptionChange: field((value) => value),
});

export const parseCheckout = (data: unknown) => {
  const { subscriptionChange, ...checkout } = readWithMessage(() => readCheckout(data), invalidPayment);
  const change = nullable(parseSubscriptionPreview)(subscriptionChange, "data.subscriptionChange");
  return { ...checkout, subscriptionChange: change };
};
export type Checkout = ReturnType<typeof parseCheckout>;

const checkFreeCheckout = <Value>(check: () => Value) =>
  readWithMessage(check, (path) => `La réponse checkout gratuit est invalide à ${path}.`);

/** Like `parseCheckout`, but accepts an amount of 0 when a promotion covers the whole price. */
export const parseZeroAmountCheckout = (data: unknown): Checkout => {
  const record = checkFreeCheckout(() => requireApiObject(data, "data"));
  if (record.montant !== 0) return parseCheckout(record);

  checkFreeCheckout(() => {
    const { price } = requireApiObject(record.checkoutItem, "data.checkoutItem");
    const { total } = requireApiObject(record.paymentBreakdown, "data.paymentBreakdown");
    const { finalAmount, promo } = requireApiObject(record.promoApplication, "data.promoApplication");
    if (price !== 0 || total !== 0 || finalAmount !== 0 || promo === null) throw apiDataError("data.montant");
  });
  const checkout = parseCheckout({ ...record, montant: 1 });
  checkFreeCheckout(() => {
    if (checkout.promoApplication.discountAmount === 0) throw apiDataError("data.promoApplication");
  });
  return { ...checkout, montant: 0 };
};

const isText = (value: unknown) => typeof value === "string" && value !== "";

export const checkZeroFinalizeResult = (data: unknown) => {
  if (!isPlainObject(data)) throw new Error("La validation interne du checkout a retourné une réponse invalide.");
  const isComplete =
    data.status === "completed" &&
    isText(data.referenceTransaction) &&
    isText(data.codeProduit) &&
    ["abonnement", "credit", "module"].some((type) => type === data.typeProduit);
  if (!isComplete) throw new Error("La validation interne du checkout n’est pas complète.");
};
