/*
 * Gathers the calls of the library's workspace to the media library API in two frozen objects
 * without state. `catalogueApi` goes through `fetchWithAuth`, `libraryApi` through the request of
 * the active workspace. Each method builds a path, adds a query or a body where needed, and names
 * the type of the answer. The types are mostly the caller's trust in the platform; the
 * configuration status is the one answer that is parsed here.
 */
import { activeEspaceRequest } from "@/core/api/activeEspace";
import { create, read, remove, replace, update } from "@/core/api/requestInits";
import { withQuery } from "@/core/api/withQuery";
import { fetchWithAuth } from "./fetchWithAuth";
import type {
  CatalogueItem,
  CatalogueItemPage,
  CatalogueReference,
  CatalogueSearchQuery,
  CatalogueSearchResult,
  ClassificationEntry,
  ClassificationKind,
  EnrichmentRequestResult,
  MediathequeGroupe,
  TmdbCandidate,
} from "./records/catalogue";
import { type MediathequeDevice, type MediathequeDeviceEntry, parseConfigurationStatus } from "./records/devices";
import type { MessengerPageOption, MessengerPageStatus } from "./records/messengerPage";
import type { MediathequePeoplePage, MediathequePerson } from "./records/people";
import type {
  AcquisitionSuggestion,
  MediathequeReader,
  MediathequeRequest,
  MediathequeRequestKind,
  MediathequeRequestStatus,
} from "./records/requests";
import type {
  TransferControl,
  TransferOperation,
  TransferOperationRequest,
  TransferOverview,
} from "./records/transfers";
import type { CatalogueFeedback, CatalogueWorkDetails, ReviewStatus } from "./records/workDetails";

const root = "/api/mediatheques";
/**
 * Used by both objects: devices and transfers belong to `catalogueApi`, while requests, readers
 * and the Page go through `managementRequest`.
 */
const management = `${root}/management`;

/**
 * The stem of all addresses of a single work: "movie" and 42 give
 * "/api/mediatheques/catalogues/movie/42", to which the methods below add "/details", "/similar"
 * and so on.
 */
const workPath = ({ entityType, entityId }: CatalogueReference) => `${root}/catalogues/${entityType}/${entityId}`;

/** The catalogue, the computers and their transfers. */
export const catalogueApi = Object.freeze({
  // The limit of 12 is fixed here, callers choose only the group.
  recent: (groupe: MediathequeGroupe) =>
    fetchWithAuth<CatalogueItem[]>(withQuery(`${root}/recent`, { groupe, limit: 12 })),
  trends: () => fetchWithAuth<CatalogueItem[]>(`${root}/catalogues/trends`),
  classifications: (kind: ClassificationKind) =>
    fetchWithAuth<ClassificationEntry[]>(`${root}/classifications/${kind}`),
  // The key goes into the query, not the path, unlike the kind. The page size is fixed, so a page
  // number means the same stretch of works from one call to the next.
  classificationWorks: (kind: ClassificationKind, key: string, page: number) =>
    fetchWithAuth<CatalogueItemPage>(withQuery(`${root}/classifications/${kind}/works`, { key, page, pageSize: 24 })),
  // `localOnly` is turned into 1 or null, never into false or 0.
  search: ({ q, page, groupe, localOnly }: CatalogueSearchQuery) =>
    fetchWithAuth<CatalogueSearchResult>(
      withQuery(`${root}/search`, { q, page, pageSize: 30, groupe, localOnly: localOnly ? 1 : null }),
    ),
  // Pages by cursor instead of by number: leave the cursor out for the first stretch, then pass on
  // the one received. `feedback` works in the same way, but its caller must write the null.
  people: (q: string, limit: number, cursor: string | null = null) =>
    fetchWithAuth<MediathequePeoplePage>(withQuery(`${root}/acteurs`, { q, limit, cursor })),
  person: (acteurId: number) => fetchWithAuth<MediathequePerson>(`${root}/acteurs/${acteurId}`),
  // Addresses the candidate by its TMDB id under "external", as `workPath` needs a catalogue
  // reference.
  enrich: ({ entityType, tmdbId }: TmdbCandidate) =>
    fetchWithAuth<EnrichmentRequestResult>(`${root}/catalogues/external/${entityType}/${tmdbId}/enrich`, create()),

  details: (work: CatalogueReference) => fetchWithAuth<CatalogueWorkDetails>(`${workPath(work)}/details`),
  similar: (work: CatalogueReference) => fetchWithAuth<CatalogueItem[]>(`${workPath(work)}/similar`),
  /** The same key is the same request. */
  request: (work: CatalogueReference, idempotencyKey: string) =>
    fetchWithAuth<{ requestId: number }>(`${workPath(work)}/request`, create({ idempotencyKey })),
  feedback: (work: CatalogueReference, cursor: string | null) =>
    fetchWithAuth<CatalogueFeedback>(withQuery(`${workPath(work)}/feedback`, { cursor })),
  // The address names the work and no rating id, so rating again addresses the same rating rather
  // than a further one. Reviews follow the same pattern.
  rate: (work: CatalogueReference, rating: number) =>
    fetchWithAuth(`${workPath(work)}/feedback/rating`, replace({ rating })),
  // `remove`, like `read`, is a finished request init and is passed as it is, whereas `create`,
  // `replace` and `update` are called, with the body if there is one.
  removeRating: (work: CatalogueReference) => fetchWithAuth(`${workPath(work)}/feedback/rating`, remove),
  // Unlike `rate`, this declares an answer: the status the review has after sending.
  review: (work: CatalogueReference, body: string) =>
    fetchWithAuth<{ status: ReviewStatus }>(`${workPath(work)}/feedback/review`, replace({ body })),
  removeReview: (work: CatalogueReference) => fetchWithAuth(`${workPath(work)}/feedback/review`, remove),

  devices: () => fetchWithAuth<MediathequeDeviceEntry[]>(`${management}/devices`),
  // Device and operation ids are strings and are encoded, so that an id such as "a/b" stays one
  // path segment, "a%2Fb". The numeric ids in this file need no encoding.
  device: (deviceId: string) =>
    fetchWithAuth<MediathequeDevice>(`${management}/devices/${encodeURIComponent(deviceId)}`),
  transfers: () => fetchWithAuth<TransferOverview>(`${management}/transfers`),
  createTransfer: (operation: TransferOperationRequest) =>
    fetchWithAuth<TransferOperation>(`${management}/transfers`, create(operation)),
  refreshTargets: (pcId: string) => fetchWithAuth(`${management}/transfers/refresh`, create({ pcId })),
  // All controls share one address; the body says which action is meant.
  controlTransfer: (operationId: string, action: TransferControl) =>
    fetchWithAuth(`${management}/transfers/${encodeURIComponent(operationId)}/control`, create({ action })),
});

/**
 * The path must begin with a slash: "/requests" becomes "/api/mediatheques/management/requests".
 * The answer is cast to `Data` without a check.
 */
const managementRequest = async <Data>(path: string, init: RequestInit) =>
  (await activeEspaceRequest(`${management}${path}`, init)) as Data;

/** Requests, readers and the Messenger Page. */
export const libraryApi = Object.freeze({
  // Calls `activeEspaceRequest` itself because the address lies outside the management path, and
  // parses the unknown answer instead of casting it.
  configurationStatus: async () =>
    parseConfigurationStatus(await activeEspaceRequest(`${root}/configuration/status`, read)),
  acquisitionSuggestions: () => managementRequest<AcquisitionSuggestion[]>("/acquisition-suggestions", read),
  requests: () => managementRequest<MediathequeRequest[]>("/requests", read),
  // The status is changed on the request itself, the kind below under an address of its own, so
  // neither call touches the other's field.
  moveRequest: (id: number, status: MediathequeRequestStatus) =>
    managementRequest(`/requests/${id}`, update({ status })),
  qualifyRequest: (id: number, kind: MediathequeRequestKind) =>
    managementRequest(`/requests/${id}/kind`, update({ kind })),
  readers: () => managementRequest<MediathequeReader[]>("/readers", read),
  // One call for both directions: `false` withdraws the access, `true` restores it.
  setReaderActive: (utilisateurId: number, active: boolean) =>
    managementRequest(`/readers/${utilisateurId}`, update({ active })),

  messengerPage: () => managementRequest<MessengerPageStatus>("/page", read),
  messengerPageOptions: (selectionId: string) =>
    managementRequest<{ pages: MessengerPageOption[] }>(withQuery("/page/options", { selectionId }), read),
  // First step of linking a Page: the caller sends the person to the returned address. They come
  // back with a `selectionId`, which `messengerPageOptions` turns into the Pages on offer and
  // which `selectMessengerPage` needs again beside the chosen `pageId`.
  connectMessengerPage: () => managementRequest<{ authorizationUrl: string }>("/page/connect", create()),
  selectMessengerPage: (selectionId: string, pageId: string) =>
    managementRequest("/page/select", create({ selectionId, pageId })),
  disconnectMessengerPage: () => managementRequest("/page", remove),
});
