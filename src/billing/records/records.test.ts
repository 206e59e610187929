/*
 * Tests the parsers of the billing answers against small records built by hand and a plan from the
 * platform's catalogue. One valid record of each kind is the base, and a case changes it just
 * enough to cause a fault. The large table pins the exact path and sentence of each failure, and
 * so the order in which the checks run. The remaining tests cover valid answers, the closing of a
 * free checkout, the rounding of quotes and country codes.
 */
import { listOffers } from "@platform/areas/billing/catalogue";
import { expect, test } from "vitest";
import { parseCheckoutLink } from "../parseCheckoutLink";
import { checkZeroFinalizeResult, parseCheckout, parseZeroAmountCheckout } from "./checkout";
import { parsePapiInitialisation, parsePapiTracking } from "./papiPayment";
import { parseSettlement } from "./papiQuote";
import { normalizeBillingCountryCode, parsePlanList, parseSubscriptionPreview } from "./subscription";

/**
 * Must itself pass the strict plan schema, as the preview and the plan lists below are built on
 * it.
 */
const [plan] = listOffers();
/**
 * Takes `sig` out, so that cases can put it back under a wrong name while the number of keys stays
 * the same.
 */
const { sig, ...unsigned } = { url: "/paiement?a=1", sku: "a", docid: "b", exbo: 1, ts: 1, sig: "c" };
const link = { ...unsigned, sig };
/**
 * Leaves out `dateApplication` and `proratisation`, the two optional keys.
 */
const preview = {
  action: "upgrade",
  utilisateursFactures: 1,
  changeType: "upgrade",
  groupeAbonnement: "brevantil",
  abonnementActuel: null,
  abonnementCible: plan,
  creditUtilise: 0,
  montantDu: 1,
  paiementRequis: true,
  immediat: true,
  dateCalcul: "2026-01-01",
};
const amounts = {
  kind: "credit",
  originalPrice: 1,
  amountDue: 1,
  creditUtilise: 0,
  promoDiscount: 1,
  promoCode: "A",
  promoLabel: null,
};
/**
 * The discount of 1 covers the price of 1, which leaves a total of 0.
 */
const paymentBreakdown = { ...amounts, total: 0 };
const texts = { code: "a", title: "a", summary: "a", group: "a", basePath: null, changeType: null };
const promo = { promoId: 1, code: "A", type: "fixed", value: 1, label: "a" };
/**
 * A valid free checkout. The changes touch only `promoApplication`; other members are overridden
 * by spreading the result.
 */
const free = (promoChanges: object = {}) => ({
  espaceId: 1,
  codeAbonnement: "ia25",
  montant: 0,
  titreAbonnement: "a",
  groupeAbonnement: "brevantil",
  resumeAbonnement: "a",
  checkoutItem: { ...amounts, ...texts, price: 0, paymentBreakdown },
  checkoutToken: "t",
  paymentBreakdown,
  promoApplication: { promo, discountAmount: 1, finalAmount: 0, ...promoChanges },
  subscriptionChange: null,
});
/**
 * Its link has a foreign origin, which fails whether or not the setting is given. The order of the
 * keys doesn't matter, since they are sorted before they are compared.
 */
const foreignPayment = {
  paymentLink: "https://ailleurs.test/x",
  paymentReference: "a",
  referencePaiement: "a",
  provider: "MVOLA",
  status: "pending",
  trackingToken: "a",
};

// Several rows hold two faults, and the expected path tells which is found first. The preview with
// `utilisateursFactures` 0 and `changeType` "x" fails at `changeType`, which is checked ahead of
// the other members. For `{ x: 1 }` as proration, the missing `prixActuel` is named before the
// unknown `x`.
test.each<[family: string, path: string, read: (data: unknown) => unknown, data: unknown]>([
  ["paiement", "data.sku", parseCheckoutLink, { ...unsigned, zzz: sig }],
  ["paiement", "data.sigg", parseCheckoutLink, { ...unsigned, sigg: sig }],
  ["paiement", "data.exbo", parseCheckoutLink, { ...link, sku: "", exbo: "1" }],
  ["paiement", "data.url", parseCheckoutLink, { ...link, url: "/a%5Cb" }],
  ["paiement", "data", parseCheckout, { ...free(), x: 1 }],
  ["paiement", "data.montant", parseCheckout, free()],
  ["paiement", "data.promoApplication.promo.type", parseZeroAmountCheckout, free({ promo: { ...promo, type: "x" } })],
  ["abonnement", "data[0].x", parsePlanList, [{ ...plan, x: 1 }]],
  ["abonnement", "data[1].codeAbonnement", parsePlanList, [plan, { ...plan, codeAbonnement: "ia01" }]],
  ["abonnement", "data.changeType", parseSubscriptionPreview, { ...preview, utilisateursFactures: 0, changeType: "x" }],
  ["abonnement", "data.proratisation.prixActuel", parseSubscriptionPreview, { ...preview, proratisation: { x: 1 } }],
  ["abonnement", "data.subscriptionChange.action", parseZeroAmountCheckout, { ...free(), subscriptionChange: {} }],
  ["checkout gratuit", "data.montant", parseZeroAmountCheckout, free({ promo: null })],
  ["checkout gratuit", "data.promoApplication", parseZeroAmountCheckout, free({ discountAmount: 0 })],
  ["PAPI", "data", parsePapiTracking, { status: "notFound", x: 1 }],
  ["PAPI", "data.paymentLink", parsePapiInitialisation, foreignPayment],
])("an answer of the family %s fails at %s", (family, path, read, data) =>
  expect(() => read(data)).toThrow(`La réponse ${family} est invalide à ${path}.`),
);

test("a free checkout and a preview without its optional keys are read as they are", () => {
  // The amount must come back as 0, although it is 1 during the check.
  expect(parseZeroAmountCheckout(free())).toEqual(free());
  // `toStrictEqual` also fails on a key added with the value undefined, which `toEqual` would
  // overlook.
  expect(parseSubscriptionPreview(preview)).toStrictEqual(preview);
});

test("a finalisation that isn’t completed is a failure", () => {
  const answer = { status: "pending", referenceTransaction: "a", codeProduit: "a", typeProduit: "credit" };
  expect(() => checkZeroFinalizeResult(answer)).toThrow("n’est pas complète");
});

// Both products end in exactly one half: 0.69 × 4450 = 3070.5 gives 3071, and 1.5 × 3 = 4.5 gives
// 5. The last number is the one rounded down, which must be refused.
test.each([
  [0.69, 4450, 3071, 3070],
  [1.5, 3, 5, 4],
])("%s USD at %s is %s MGA, not %s", (catalogueAmount, exchangeRate, right, wrong) => {
  const rate = { exchangeRate, exchangeRateDate: "2026-01-01", exchangeRateSource: "Banque" };
  const answer = (amount: number) => ({
    checkoutToken: "t",
    paymentQuote: { ...rate, catalogueAmount, catalogueCurrency: "USD", amount, currency: "MGA" },
  });
  expect(parseSettlement(answer(right), catalogueAmount)).toEqual({ amount: right, checkoutToken: "t" });
  expect(() => parseSettlement(answer(wrong), catalogueAmount)).toThrow("paymentQuoteAmountInvalid");
  // The quote is consistent in itself, but neither 0.69 nor 1.5 is the 2 that is asked for.
  expect(() => parseSettlement(answer(right), 2)).toThrow("paymentQuoteInvalid");
});

// Only "mg" passes. "xx" and "Zz" have the right form but are excluded by name, and the others
// fail on length, letters or type.
test("a billing country is two letters in capitals", () =>
  expect(["mg", "xx", "Zz", "MDG", "é1", 12].map(normalizeBillingCountryCode)).toEqual(["MG", ...Array(5).fill(null)]));
