import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import { wordOf } from "@/core/values/words";
import {
  type MediathequeRequest,
  type MediathequeRequestStatus,
  requestStatusWords,
} from "@/modules/mediatheques/records/requests";
import { fullTitleOf, toReference, works } from "../catalogue/works";

export type StoredRequest = Omit<MediathequeRequest, "items"> & {
  espaceId: number;
  /** The ids of the works asked for. */
  works: number[];
  idempotencyKey: string;
};
export const requests = collection<StoredRequest>()("mediathequeRequests", "id");

/** Asks the library for works. The same key from the same person is the same request. */
export const submitRequest = (own: Own, utilisateurId: number, idempotencyKey: string, works: number[]) =>
  own(requests).find({ utilisateurId, idempotencyKey }) ??
  own(requests).add({ utilisateurId, idempotencyKey, works, kind: null, status: "received", createdAt: now() });

/** For a step that the request has already left behind. */
export const hasMovedOn = (status: MediathequeRequestStatus) =>
  new Refusal(409, "invalidState", `Cette demande est maintenant « ${wordOf(requestStatusWords, status)} ».`);

/** The latest first. */
export const listRequests = (store: Store, stored: StoredRequest[]) =>
  stored.toReversed().map(
    ({ espaceId, idempotencyKey, works: asked, ...request }): MediathequeRequest => ({
      ...request,
      items: asked.map((entityId) => toTitledReference(store, entityId)),
    }),
  );

export const toTitledReference = (store: Store, entityId: number) => {
  const work = store(works).require(entityId);
  return { ...toReference(work), titrePrincipal: fullTitleOf(store, work) };
};
