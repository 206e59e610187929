/*
 * Prices a promotion code against an amount due, using the codes in the store's promotions
 * collection, and returns the discount with what is left to pay.
 */
import type { DemoData } from "@platform/core/area";
import { invalidField } from "@platform/core/refusal";
import { collection, type Store } from "@platform/core/store";
import Big from "big.js";
import type { CheckoutPromo, PromoApplication } from "@/billing/records/checkout";

const promotions = collection<CheckoutPromo & { type: "percent" | "fixed" }>()("promotions", "promoId");

/** The amount after a promotion code; the empty code changes nothing. */
export const applyPromotion = (store: Store, code: string, amountDue: number): PromoApplication => {
  if (!code) return { promo: null, discountAmount: 0, finalAmount: amountDue };
  const promo = store(promotions).find({ code: code.toUpperCase() });
  if (!promo) throw invalidField("promoCode", "Ce code promo n’existe pas.");
  // A percentage is rounded to cents: 20 % of 18 is 3.6, which leaves 14.4. A fixed value is taken
  // as it is.
  const offered = promo.type === "percent" ? Big(amountDue).times(promo.value).div(100).round(2) : Big(promo.value);
  // The discount stops at the amount due, so the final amount can't go below zero: 5 off 4.5 gives
  // a discount of 4.5 and leaves 0.
  const discount = offered.gt(amountDue) ? Big(amountDue) : offered;
  return { promo, discountAmount: discount.toNumber(), finalAmount: Big(amountDue).minus(discount).toNumber() };
};

export const promotionsDemo: DemoData = (store) => {
  store(promotions).add({ code: "BIENVENUE", type: "percent", value: 20, label: "20 % de bienvenue" });
  store(promotions).add({ code: "OFFERT", type: "fixed", value: 5, label: "5 USD offerts" });
};
