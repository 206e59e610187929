import type { Area } from "@platform/core/area";
import { orRefuse } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { withoutAccents } from "@/core/values/withoutAccents";
import { type Place, places, sharedLinks } from "./places";

const fold = (text: string) => withoutAccents(text).toLowerCase();

/** A street that the list lacks, as it was written, at the place that it names. */
const placeAsWritten = (address: string, place: Place): Place => ({
  ...place,
  placeId: `${place.placeId}:${address}`,
  name: null,
  addressLine1: address,
  formattedAddress: address,
});

/** Like a real service, finds the places that the words name, whatever else the address holds. The best come first. */
const findPlaces = (address: string) => {
  const words = fold(address)
    .split(/[^a-z0-9]+/)
    .filter((word) => word.length > 2);
  const found = places
    .map((place) => {
      const text = fold(`${place.name} ${place.formattedAddress}`);
      return { place, count: words.filter((word) => text.includes(word)).length };
    })
    .filter(({ count }) => count > 0)
    .sort((one, other) => other.count - one.count);
  const [best] = found;
  const hasOwnStreet = best && best.count < words.length && fold(address).includes(fold(best.place.name ?? ""));
  return [...(hasOwnStreet ? [placeAsWritten(address.trim(), best.place)] : []), ...found.map(({ place }) => place)];
};

const findPlace = (id = "") => {
  const [placeId, ...address] = id.split(":");
  const place = places.find((known) => known.placeId === placeId);
  return place && address.length > 0 ? placeAsWritten(address.join(":"), place) : place;
};

/** Addresses and positions, out of a small list: the platform asks no outside service. */
export const locations: Area = ({ get }) => {
  get("/locations/autocomplete", userScope, ({ query }) => ({
    locations: findPlaces(query.text ?? "")
      .slice(0, 8)
      // The real service leaves some time zones to the details.
      .map((place) => ({ ...place, timezone: place.addressLine1 ? place.timezone : null })),
  }));

  get("/locations/details", userScope, ({ query }) => ({
    location: orRefuse(findPlace(query.placeId), "Ce lieu n’existe pas."),
  }));

  get("/locations/google-maps-coordinates", userScope, ({ query }) => ({
    coordinates: orRefuse(sharedLinks.get(query.url ?? ""), "Ce lien ne contient pas de coordonnées exploitables."),
  }));
};
