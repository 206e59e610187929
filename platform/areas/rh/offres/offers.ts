/*
 * Holds the offers of all workspaces and decides what a reader gets of them. A stored offer lacks
 * what depends on the moment or on the workspace; `toOffer` adds that on each read. `openOffers`
 * is the one test of whether anybody may apply, shared by the public routes.
 */
import { espaces } from "@platform/core/accounts";
import { isModuleActive } from "@platform/core/modules";
import { type Own, ownedBy } from "@platform/core/own";
import { collection, type RecordId, type Store } from "@platform/core/store";
import { isPast } from "@platform/core/time";
import { type RhOffer, rhOfferCompanyIdentity } from "@/modules/rh/records/offer";

/**
 * The cover belongs to the workspace and `expired` changes as time passes, so neither is stored.
 */
export type StoredOffer = Omit<RhOffer, "espaceCoverUrl" | "expired"> & { espaceId: number };
export const offers = collection<StoredOffer>()("rhOffers", "id");

export const requireOffer = (own: Own, id: RecordId) => own(offers).require(id, "Cette offre n’existe pas.");

/**
 * Without a date an offer does not expire.
 */
const isExpired = ({ expiresAt }: StoredOffer) => expiresAt !== null && isPast(expiresAt);

export const toOffer = (store: Store, { espaceId, ...offer }: StoredOffer): RhOffer => {
  const espace = store(espaces).require(espaceId);
  return {
    ...offer,
    ...rhOfferCompanyIdentity(offer, espace, offer),
    espaceCoverUrl: espace.coverUrl,
    expired: isExpired({ espaceId, ...offer }),
  };
};

/**
 * The status does not change when the date passes, so both are checked, as is whether the
 * workspace still has the module.
 */
const isOpen = (store: Store, offer: StoredOffer) =>
  offer.status === "published" && !isExpired(offer) && isModuleActive(ownedBy(store, offer.espaceId), "rh");

/** The offers of all workspaces to which anybody may apply. */
export const openOffers = (store: Store) => store.acrossEspaces(offers, (offer) => isOpen(store, offer));
