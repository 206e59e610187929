/*
 * Gives the library staff its side of what readers ask for: the list of requests, works worth
 * acquiring, and changes to a request's status or kind. Both changes follow the same order: the
 * request is looked up through the caller's own, the body is parsed, the move is checked against
 * nextRequestStatus, and the library is told only once the change is stored. Suggestions are
 * worked out afresh from recent requests on each call, so nothing has to be kept in step with
 * them.
 */
import type { Area } from "@platform/core/area";
import { choice } from "@platform/core/http/inputs";
import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { inDays } from "@platform/core/time";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import {
  type AcquisitionSuggestion,
  mediathequeRequestKinds,
  nextRequestStatus,
} from "@/modules/mediatheques/records/requests";
import { announceToLibrary } from "../announce";
import { heldWorkIds } from "../ordinateurs/computers";
import { staffScope } from "../scopes";
import { hasMovedOn, listRequests, requests, toTitledReference } from "./requests";

const statusInput = v.object({ status: choice(["confirmed", "preparing", "ready", "delivered", "cancelled"]) });
const kindInput = v.object({ kind: choice(mediathequeRequestKinds) });

const notFound = "Cette demande n’existe pas.";

/** What readers ask for, as the staff handles it. */
export const requestRoutes: Area = ({ get, patch }) => {
  const root = "/api/mediatheques/management";

  get(`${root}/acquisition-suggestions`, staffScope, ({ store, own }) => suggestAcquisitions(store, own));
  get(`${root}/requests`, staffScope, ({ store, own }) => listRequests(store, own(requests).all()));

  patch(`${root}/requests/:id`, staffScope, (context) => {
    const { own, params, body } = context;
    const request = own(requests).require(params.id, notFound);
    const { status } = parseInput(statusInput, body);
    // The answer to a first try may have been lost.
    if (status === request.status) return;
    const next = nextRequestStatus[request.status];
    // Allows the one next step or a cancellation. From “received”, “ready” is refused because
    // “confirmed” comes first. A status without a successor, such as “delivered”, refuses even
    // “cancelled”. The error names the current status, so the caller learns where the request
    // stands.
    if (!next || (status !== next && status !== "cancelled")) throw hasMovedOn(request.status);
    own(requests).change(request.id, { status });
    announceToLibrary(context, "mediathequeRequestChanged");
  });

  patch(`${root}/requests/:id/kind`, staffScope, (context) => {
    const { own, params, body } = context;
    const request = own(requests).require(params.id, notFound);
    const { kind } = parseInput(kindInput, body);
    // A request with no step left can't become a transfer any more, while the other kinds are
    // accepted at any status.
    if (kind === "transfer" && !nextRequestStatus[request.status]) throw hasMovedOn(request.status);
    own(requests).change(request.id, { kind });
    announceToLibrary(context, "mediathequeRequestChanged");
  });
};

const suggestionDays = 30;

/** The works that the library lacks, those first for which most people have asked lately. */
const suggestAcquisitions = (store: Store, own: Own) => {
  const since = inDays(-suggestionDays);
  // Status plays no part here: a cancelled request still shows that somebody wanted the work. A
  // request whose kind is still null counts for nothing until the staff qualifies it.
  const recent = own(requests).where(({ kind, createdAt }) => kind === "acquisition" && createdAt > since);
  const held = heldWorkIds(own);
  const wanted = [...new Set(recent.flatMap(({ works }) => works))].filter((entityId) => !held.has(entityId));
  // Counts people rather than requests, so a reader who asks twice for the same work weighs as
  // much as one who asks once.
  const demandFor = (entityId: number) =>
    new Set(recent.filter(({ works }) => works.includes(entityId)).map(({ utilisateurId }) => utilisateurId)).size;
  // Sorting in place is harmless, as wanted is a fresh array. Works in equal demand keep the order
  // in which the requests first named them.
  return wanted
    .sort((one, other) => demandFor(other) - demandFor(one))
    .map((entityId): AcquisitionSuggestion => toTitledReference(store, entityId));
};
