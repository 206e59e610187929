/*
 * Sends a reader's calls to the client part of the media library API. Each method only names a
 * path, a verb and a body; the shared helper builds the request and passes it to
 * `utilisateurClient`. No method takes a library's id.
 */
import { read, withJsonType } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import type { CatalogueItem, CatalogueReference, MediathequeGroupe } from "./records/catalogue";
import type {
  MediathequeRequest,
  ReaderContext,
  ReaderDiscoverQuery,
  ReaderDiscoverResult,
  ReaderSelection,
  ReaderWorkDetails,
} from "./records/requests";

/**
 * `Data` is the caller's claim: the answer is cast, not checked at run time.
 */
const request = async <Data>(path: string, method = "GET", body?: unknown) => {
  // `method` stands after the spread, so it wins over one that `read` may bring.
  const init = withJsonType({ ...read, method, body: body === undefined ? undefined : JSON.stringify(body) });
  return (await utilisateurClient.request(`/api/mediatheques/client/${path}`, init)) as Data;
};

/** What a reader may do in the library of the application's origin, without being a member of its workspace. */
export const mediathequeReaderClient = Object.freeze({
  /** Fails for who is no reader of this library. */
  context: () => request<ReaderContext>("context"),
  recent: (groupe: MediathequeGroupe) => request<CatalogueItem[]>(`recent?groupe=${encodeURIComponent(groupe)}`),
  discover: (query: ReaderDiscoverQuery) => request<ReaderDiscoverResult>("discover", "POST", query),
  recommendations: () => request<CatalogueItem[]>("recommendations"),
  // Only reads, like `discover`, but goes as a POST because the reference travels in the body.
  details: (reference: CatalogueReference) => request<ReaderWorkDetails>("details", "POST", reference),
  selection: () => request<ReaderSelection>("selection"),
  changeSelection: (reference: CatalogueReference, add: boolean) => request("selection", "PUT", { reference, add }),
  requests: () => request<MediathequeRequest[]>("requests"),
  // Carries no works, only the key that identifies this submission.
  submit: (idempotencyKey: string) => request("requests", "POST", { idempotencyKey }),
  cancel: (id: number) => request(`requests/${encodeURIComponent(id)}/cancel`, "POST"),
});
