/*
 * Lets a workspace declare its billing country and derives its price zone from it. A submitted
 * address waits as pending until decideBillingCountry settles it, and only an approved one affects
 * the price. Nothing stores the zone: it is worked out from the request whenever it is needed, so
 * a decision takes effect at the next read.
 */
import type { Area, RouteContext } from "@platform/core/area";
import { type Own, ownedBy } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import {
  type BillingCountryRequest,
  type BillingCountryStatus,
  billingCountryInputSchema,
} from "@/billing/records/billingCountry";
import { billingZoneCodes, normalizeBillingCountryCode } from "@/billing/records/subscription";
import { parseInput, recordId } from "@/core/records/inputs";
import { lieuRecords } from "../workspace/lieux";
import { billedEspace, espaceQueryInput } from "./billedEspace";
import { internationalZone, proPrices, zoneCountries } from "./catalogue";

/**
 * The omitted fields are filled in by toRequest when the request is sent out.
 */
type StoredRequest = Omit<BillingCountryRequest, "eligible" | "paysIP" | "paysPaiement"> & { requestId: number };

/** At most one for each workspace. */
export const billingCountryRequests = collection<StoredRequest>()("billingCountryRequests", "requestId");

const requestInput = v.object({ ...billingCountryInputSchema.entries, espaceId: recordId() });

export const billingCountry: Area = ({ get, put }) => {
  get("/compte/abonnements/pays-facturation", userScope, (context) => {
    const { espaceId } = parseInput(espaceQueryInput, context.query);
    return statusOf(billedEspace(context, espaceId, "espace.billing.read").own);
  });

  put("/compte/abonnements/pays-facturation", userScope, (context) => {
    // The workspace's id is split off so that the rest can serve both as the search for an
    // identical address and as the record to store.
    const { espaceId, ...address } = parseInput(requestInput, context.body);
    const { own } = billedEspace(context, espaceId, "espace.billing.manage");
    const requests = own(billingCountryRequests);
    // Sending a verified address again doesn't cost the workspace its price.
    if (!requests.find({ ...address, statut: "approved" })) {
      // Clearing first keeps a single request per workspace. It also drops an earlier approval, so
      // a changed address is priced in the international zone until it is approved.
      for (const { requestId } of requests.all()) requests.remove(requestId);
      requests.add({ ...address, statut: "pending", motifDecision: null, demandeLe: now() });
    }
    return statusOf(own);
  });
};

/** Approves a request, or rejects it when a reason is given. */
export const decideBillingCountry = ({ store }: RouteContext, requestId: number, motifDecision: string | null) => {
  // The decision comes with only a request's id, so the search spans all workspaces to find its
  // owner. Requiring a pending status means a request can't be decided twice.
  const { espaceId } = orRefuse(
    store.acrossEspaces(billingCountryRequests).find({ requestId, statut: "pending" }),
    "Cette demande n’attend pas de décision.",
  );
  const statut = motifDecision === null ? "approved" : "rejected";
  ownedBy(store, espaceId)(billingCountryRequests).change(requestId, { statut, motifDecision });
};

/**
 * A pending or rejected country reads as null.
 */
const verifiedCountryOf = (own: Own) => own(billingCountryRequests).find({ statut: "approved" })?.codePays ?? null;

export const billingZoneOf = (own: Own) => {
  const country = verifiedCountryOf(own);
  // Takes the first zone that lists the country. Zones without a list are passed over, and no
  // verified country means the international zone.
  return billingZoneCodes.find((zone) => country && zoneCountries[zone]?.includes(country)) ?? internationalZone;
};

/**
 * The price follows the approved country while the request is shown in whatever state it is: a
 * pending one appears beside the international price, with eligible false.
 */
const statusOf = (own: Own): BillingCountryStatus => {
  const [request] = own(billingCountryRequests).all();
  const codeZone = billingZoneOf(own);
  const codePays = verifiedCountryOf(own);
  const { monthly, annual } = proPrices[codeZone];
  return {
    tarif: { codeZone, mensuelUSD: monthly, annuelUSD: annual, codePays, eligible: codePays !== null },
    demande: request ? toRequest(request) : null,
    paysSuggere: normalizeBillingCountryCode(own(lieuRecords).all()[0]?.paysCode),
  };
};

/** The local platform knows neither where a request comes from nor where a payment does. */
const toRequest = ({ requestId: _, ...request }: StoredRequest): BillingCountryRequest => ({
  ...request,
  paysIP: null,
  paysPaiement: null,
  eligible: request.statut === "approved",
});
