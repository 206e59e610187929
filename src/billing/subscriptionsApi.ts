/*
 * Groups the requests about subscriptions. The plans and their comparison go through the public
 * client, and what concerns an account through the user's client. Except for the downgrade, each
 * answer passes its parser, so a malformed one rejects the promise.
 */
import { publicClient } from "@/core/api/publicClient";
import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { parseOfferComparison } from "./records/offerComparison";
import {
  type BillingCycle,
  type OfferChoice,
  parseCurrentSubscription,
  parsePlanList,
  parseSubscriptionPreview,
  planGroup,
} from "./records/subscription";

export const subscriptionsApi = {
  plans: (group: string, cycle: BillingCycle) =>
    publicClient
      .request(`/abonnements?groupeAbonnement=${encodeURIComponent(group)}&cycleFacturation=${cycle}`, read)
      .then(parsePlanList),

  comparison: () =>
    publicClient.request(`/abonnements/comparatif?groupeAbonnement=${planGroup}`, read).then(parseOfferComparison),

  // `group` is free text and is encoded, while `planGroup` above is a constant that needs no
  // encoding.
  current: (group: string, espaceId: number) =>
    utilisateurClient
      .request(`/compte/abonnement?groupeAbonnement=${encodeURIComponent(group)}&espaceId=${espaceId}`, read)
      .then(parseCurrentSubscription),

  preview: (choice: OfferChoice) =>
    utilisateurClient.request("/compte/abonnements/preview", create(choice)).then(parseSubscriptionPreview),

  // The answer is handed on unparsed, so callers shouldn't rely on its shape.
  downgrade: (codeAbonnement: string, espaceId: number | null) =>
    utilisateurClient.request("/compte/abonnements/downgrade", create({ codeAbonnement, espaceId })),
};
