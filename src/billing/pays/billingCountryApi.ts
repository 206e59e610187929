/*
 * Reads a workspace's billing country status and files a request for it. Both answers go through
 * the same parser, so a saved request returns a full status that can replace the one held.
 */
import { read, replace } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { type BillingCountryInput, parseBillingCountryStatus } from "../records/billingCountry";

const path = "/compte/abonnements/pays-facturation";

export const billingCountryApi = {
  status: (espaceId: number) =>
    utilisateurClient.request(`${path}?espaceId=${espaceId}`, read).then(parseBillingCountryStatus),

  request: (espaceId: number, input: BillingCountryInput) =>
    utilisateurClient.request(path, replace({ espaceId, ...input })).then(parseBillingCountryStatus),
};
