import { create, read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import type { PublicEspaceProfile } from "@/messaging/records/publicEspaces";

/** A workspace with a media library, and the person's access to it. */
export type PublicMediathequeEspace = Pick<
  PublicEspaceProfile,
  "espaceId" | "nom" | "sousDomaine" | "logoUrl" | "adresse" | "telephone" | "readerAccess" | "catalogueUrl"
> & {
  /** As the crow flies, in a search by position. */
  distanceKm?: number;
};

/** A library that the person reads. */
export type OwnMediatheque = Pick<PublicMediathequeEspace, "espaceId" | "nom" | "sousDomaine" | "logoUrl">;

export type Position = Pick<GeolocationCoordinates, "latitude" | "longitude">;

const request = async <Data>(path: string, init: RequestInit) =>
  (await utilisateurClient.request(`/api/mediatheques/${path}`, init)) as Data;

/** The media libraries that a person can find and read, outside any workspace. */
export const mediathequeDirectoryApi = Object.freeze({
  libraries: () => request<OwnMediatheque[]>("client/catalogues", read),
  search: (q: string) =>
    request<PublicMediathequeEspace[]>(`public-espaces?q=${encodeURIComponent(q)}&mediathequesOnly=true`, read),
  nearby: ({ latitude, longitude }: Position, radiusKm: number) =>
    request<PublicMediathequeEspace[]>("public-espaces/nearby", create({ latitude, longitude, radiusKm })),
  associate: (espaceId: number) => request<{ catalogueUrl: string }>(`public-espaces/${espaceId}/associate`, create()),
  /** Joins the library of the Page that sent the token in Messenger. */
  associateConversation: (token: string) => request<{ catalogueUrl: string }>("messenger/associate", create({ token })),
});
