import type { Area } from "@platform/core/area";
import { orRefuse } from "@platform/core/refusal";
import { userScope } from "@platform/core/scopes";
import { withoutAccents } from "@/core/values/withoutAccents";
import { places, sharedLinks } from "./places";

const fold = (text: string) => withoutAccents(text).toLowerCase();

/** Addresses and positions, out of a small list: the platform asks no outside service. */
export const locations: Area = ({ get }) => {
  get("/locations/autocomplete", userScope, ({ query }) => {
    const wanted = fold(query.text ?? "");
    return {
      locations: places
        .filter(({ name, formattedAddress }) => fold(`${name} ${formattedAddress}`).includes(wanted))
        .slice(0, 8)
        // The real service leaves some time zones to the details.
        .map((place) => ({ ...place, timezone: place.addressLine1 ? place.timezone : null })),
    };
  });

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
