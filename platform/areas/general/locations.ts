import type { Area } from "@platform/core/area";
import { orRefuse } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { withoutAccents } from "@/core/values/withoutAccents";
import { places, sharedLinks } from "./places";

const fold = (text: string) => withoutAccents(text).toLowerCase();

/** Like a real service, finds the places that the words name, whatever else the address holds. The best come first. */
const findPlaces = (address: string) => {
  const words = fold(address)
    .split(/[^a-z0-9]+/)
    .filter((word) => word.length > 2);
  return places
    .map((place) => {
      const text = fold(`${place.name} ${place.formattedAddress}`);
      return { place, found: words.filter((word) => text.includes(word)).length };
    })
    .filter(({ found }) => found > 0)
    .sort((one, other) => other.found - one.found)
    .map(({ place }) => place);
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
    location: orRefuse(
      places.find(({ placeId }) => placeId === query.placeId),
      "Ce lieu n’existe pas.",
    ),
  }));

  get("/locations/google-maps-coordinates", userScope, ({ query }) => ({
    coordinates: orRefuse(sharedLinks.get(query.url ?? ""), "Ce lien ne contient pas de coordonnées exploitables."),
  }));
};
