/*
 * Carries a priced order from its checkout token to a payment that can be followed. A quote
 * converts the price to MGA and gives a new token that holds the amount; an initialisation accepts
 * nothing but such a token, and opens the payment. It answers with the link to the payment form
 * and a tracking token signed over the payment's reference. That token gives two ways to follow
 * the payment without signing in: a request for its state, or a realtime connection to its room.
 */
import type { Area } from "@platform/core/area";
import { isSigned, sign } from "@platform/core/auth/signatures";
import { choice } from "@platform/core/http/inputs";
import { invalidRequest, Refusal } from "@platform/core/refusal";
import { publicScope, userScope } from "@platform/core/scopes";
import * as v from "valibot";
import {
  type PapiPaymentInitialisation,
  type PapiPaymentTracking,
  papiProviderCodes,
} from "@/billing/records/papiPayment";
import { convertAmount, minimumSettlement, type PapiPaymentQuote } from "@/billing/records/papiQuote";
import { parseInput, requiredText } from "@/core/records/inputs";
import { checkoutTokens, requireCheckout, tokenInput } from "./checkouts";
import { findPayment, openPayment, paymentRoom, toUpdate } from "./payments";
import { paymentFormPath } from "./simulatedProvider";

/** Simulated: the platform asks no bank. */
const fixedRate = {
  exchangeRate: 4450,
  exchangeRateDate: "2026-01-05",
  exchangeRateSource: "Taux fixe de la plateforme locale",
};

const initialisationInput = v.object({
  ...tokenInput.entries,
  initializationId: requiredText(64),
  provider: choice(papiProviderCodes),
});

/** The price in MGA, the start of a payment, and the two ways to follow it. */
export const paymentRoutes: Area = ({ get, post, admitGuests }) => {
  post("/paiements/papi/devis", userScope, (context) => {
    const { order, amountMga } = requireCheckout(context, parseInput(tokenInput, context.body).checkoutToken);
    // From quote to quote, an order would keep its price without end.
    if (amountMga !== undefined) throw invalidRequest("Le montant à débiter est déjà calculé.");
    const catalogueAmount = order.promoApplication.finalAmount;
    // 0.69 USD × 4450 = 3070.5, which becomes 3071 MGA.
    const amount = convertAmount(catalogueAmount, fixedRate.exchangeRate, "MGA");
    const paymentQuote: PapiPaymentQuote = {
      ...fixedRate,
      catalogueAmount,
      catalogueCurrency: "USD",
      amount,
      currency: "MGA",
    };
    return { paymentQuote, checkoutToken: checkoutTokens.open(context.store, { order, amountMga: amount }).key };
  });

  post("/paiements/papi/initialisations", userScope, (context): PapiPaymentInitialisation => {
    const { store, request, body } = context;
    const { checkoutToken, provider } = parseInput(initialisationInput, body);
    const { order, amountMga } = requireCheckout(context, checkoutToken);
    if (amountMga === undefined) throw invalidRequest("Le montant à débiter n’a pas encore été calculé.");
    if (amountMga < minimumSettlement)
      throw invalidRequest(`Le montant minimum accepté est de ${minimumSettlement} MGA.`);

    const payment = openPayment(context, { order, provider, amountMga });
    // A payment without a provider is that of an order settled for free. `openPayment` may return
    // it when an older token of the same order comes back.
    if (!payment.provider) throw new Refusal(409, "invalidState", "Cette commande est déjà validée.");
    const { referencePaiement } = payment;
    // Describes the payment that was returned, not the request: initialising an order that is
    // already paid answers `paid`.
    return {
      paymentLink: `${request.protocol}://${request.host}${paymentFormPath(store, referencePaiement)}`,
      paymentReference: `PAPI-${payment.paymentId}`,
      referencePaiement,
      provider: payment.provider,
      status: payment.status === "paid" ? "paid" : "pending",
      // Derived, so that a second initialisation gets the same one although it is stored nowhere.
      trackingToken: sign(store, "tracking", referencePaiement),
    };
  });

  get("/paiements/papi/suivi/:reference", publicScope, ({ store, params, request }): PapiPaymentTracking => {
    const { reference = "" } = params;
    // A wrong token and an unknown reference both end in `notFound`, so the answer doesn't tell
    // whether a reference exists.
    const isAllowed = isSigned(store, request.headers["x-payment-tracking-token"], "tracking", reference);
    const payment = isAllowed && findPayment(store, reference);
    return (payment && toUpdate(payment)) || { status: "notFound" };
  });

  admitGuests(({ paymentReference, paymentTrackingToken }, { store }) => {
    // A connection that names no payment gets `null`, whereas one that names a payment with a
    // wrong token is refused.
    if (typeof paymentReference !== "string") return null;
    if (!isSigned(store, paymentTrackingToken, "tracking", paymentReference))
      throw new Refusal(403, "forbidden", "Ce paiement ne peut pas être suivi.");
    // This room is all the guest gets, so it hears about its own payment and not what is sent to
    // everyone.
    return paymentRoom(paymentReference);
  });
};
