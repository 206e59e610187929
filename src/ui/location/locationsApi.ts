import { authenticatedFetch } from "@/core/api/apiClient";
import { read } from "@/core/api/requestInits";
import { ApiProtocolError } from "@/core/records/apiErrors";
import { isPlainObject } from "@/core/records/checks";
import { isOnEarth } from "./coordinates";

const invalid = (message: string) => new ApiProtocolError(message, 200);

const requireObject = (value: unknown, message: string) => {
  if (!isPlainObject(value)) throw invalid(message);
  return value;
};

const requireText = (value: unknown, message: string) => {
  if (typeof value !== "string" || !value.trim()) throw invalid(message);
  return value;
};

const requireTextOrNull = (value: unknown, message: string) => {
  if (value !== null && typeof value !== "string") throw invalid(message);
  return value;
};

const requireNumber = (value: unknown, message: string) => {
  if (typeof value !== "number" || !Number.isFinite(value)) throw invalid(message);
  return value;
};

/** A place as the server describes it. */
export type LocationSuggestion = ReturnType<typeof readSuggestion>;

/** What a suggestion and the details of a place have in common; they differ in what they know of the time zone. */
const readPlace = <Timezone>(value: unknown, readTimezone: (timezone: unknown) => Timezone) => {
  const place = requireObject(value, "La localisation reçue est invalide.");
  return {
    placeId: requireText(place.placeId, "placeId de localisation invalide."),
    name: requireTextOrNull(place.name, "Nom de localisation invalide."),
    formattedAddress: requireText(place.formattedAddress, "Adresse formatée de localisation invalide."),
    addressLine1: requireTextOrNull(place.addressLine1, "Première ligne d'adresse invalide."),
    addressLine2: requireTextOrNull(place.addressLine2, "Deuxième ligne d'adresse invalide."),
    postcode: requireTextOrNull(place.postcode, "Code postal invalide."),
    city: requireTextOrNull(place.city, "Ville de localisation invalide."),
    region: requireTextOrNull(place.region, "Région de localisation invalide."),
    country: requireText(place.country, "Pays de localisation invalide."),
    countryCode: requireText(place.countryCode, "Code pays de localisation invalide."),
    latitude: requireNumber(place.latitude, "Latitude de localisation invalide."),
    longitude: requireNumber(place.longitude, "Longitude de localisation invalide."),
    timezone: readTimezone(place.timezone),
  };
};

const readSuggestion = (value: unknown) =>
  readPlace(value, (timezone) => requireTextOrNull(timezone, "Fuseau horaire de suggestion invalide."));

const readDetails = (value: unknown) =>
  readPlace(value, (timezone) => requireText(timezone, "Fuseau horaire de localisation invalide."));

const readCoordinates = (value: unknown) => {
  const record = requireObject(value, "Les coordonnées Google Maps reçues sont invalides.");
  const coordinates = {
    latitude: requireNumber(record.latitude, "La latitude reçue est invalide."),
    longitude: requireNumber(record.longitude, "La longitude reçue est invalide."),
  };
  if (!isOnEarth(coordinates)) throw invalid("Les coordonnées Google Maps reçues sont hors limites.");
  return coordinates;
};

const ask = async (operation: string, query: Record<string, string>) => {
  const answer = await authenticatedFetch(`/locations/${operation}?${new URLSearchParams(query)}`, read);
  if (!answer.ok)
    throw new ApiProtocolError(`Service de localisation indisponible: HTTP ${answer.status}`, answer.status);
  const body = requireObject(await answer.json().catch(() => null), "Réponse du service de localisation invalide.");
  if (body.ok !== true) throw invalid("Le service de localisation ne respecte pas le contrat API.");
  return requireObject(body.data, "Données du service de localisation invalides.");
};

export const locationsApi = Object.freeze({
  autocomplete: async (text: string, lang: string) => {
    const { locations } = await ask("autocomplete", { text, lang });
    if (!Array.isArray(locations)) throw invalid("La réponse de localisation ne contient pas de suggestions.");
    return locations.map(readSuggestion);
  },
  details: async (placeId: string, lang: string) => readDetails((await ask("details", { placeId, lang })).location),
  resolveGoogleMapsShareLink: async (url: string) =>
    readCoordinates((await ask("google-maps-coordinates", { url })).coordinates),
});
