/*
 * Gathers the payment requests and pairs each with the check of its answer, so callers receive
 * parsed records rather than raw responses. A purchase goes from a checkout link to a checkout,
 * whose token then serves to finalize a free order, or to get a quote and initialize a payment.
 * Tracking alone uses the public client, with the payment's own token.
 */
import { publicClient } from "@/core/api/publicClient";
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { parseCheckoutLink } from "./parseCheckoutLink";
import { type Checkout, checkZeroFinalizeResult, parseZeroAmountCheckout } from "./records/checkout";
import { type PapiProvider, parsePapiInitialisation, parsePapiTracking } from "./records/papiPayment";
import { parseSettlement } from "./records/papiQuote";
import type { OfferChoice } from "./records/subscription";

const { request } = utilisateurClient;

export const paymentsApi = {
  createCheckoutLink: (choice: OfferChoice) =>
    request("/paiements/checkout-link", create(choice)).then(parseCheckoutLink),

  checkout: (query: URLSearchParams) => request(`/paiements/checkout?${query}`, read).then(parseZeroAmountCheckout),

  finalizeFreeCheckout: (checkoutToken: string) =>
    request("/paiements/checkouts/zero/finalize", create({ checkoutToken })).then(checkZeroFinalizeResult),

  // The amount isn't sent: it goes to the parser, beside the server's answer to the token.
  quote: async ({ checkoutToken, montant }: Pick<Checkout, "checkoutToken" | "montant">) =>
    parseSettlement(await request("/paiements/papi/devis", create({ checkoutToken })), montant),

  initialize: (body: { checkoutToken: string; initializationId: string; provider: PapiProvider }) =>
    request("/paiements/papi/initialisations", create(body)).then(parsePapiInitialisation),

  tracking: (reference: string, trackingToken: string) =>
    publicClient.requestPaymentTracking(reference, trackingToken).then(parsePapiTracking),
};
