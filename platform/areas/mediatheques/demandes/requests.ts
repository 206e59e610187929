import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { MediathequeRequest } from "@/modules/mediatheques/records/requests";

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
