/*
 * Asks the platform for suggestions, for the details of a place and for the coordinates behind a
 * share link. Every call goes through ask, which sends the request, refuses a failed status and
 * checks the envelope; the call's own parser then checks the one field of data that it needs. A
 * malformed answer is thus stopped here, before a field works with it.
 */
import * as v from "valibot";
import { authenticatedFetch } from "@/core/api/apiClient";
import { read } from "@/core/api/requestInits";
import { answerParser, openObject } from "@/core/records/answers";
import { ApiProtocolError } from "@/core/records/apiErrors";
import { isPlainObject } from "@/core/values/isPlainObject";
import { isOnEarth } from "./coordinates";

/**
 * Both rules share the message, so a number and a blank string fail with the same sentence.
 */
const text = (message: string) => v.pipe(v.string(message), v.regex(/\S/, message));
const textOrNull = (message: string) => v.nullable(v.string(message));
/**
 * v.number lets Infinity through, which JSON can yield from a number such as 1e999, so finite has
 * to refuse it.
 */
const number = (message: string) => v.pipe(v.number(message), v.finite(message));

/** What a suggestion and the details of a place have in common; they differ in what they know of the time zone. */
const placeWith = <Timezone extends v.GenericSchema>(timezone: Timezone) =>
  openObject(
    {
      placeId: text("placeId de localisation invalide."),
      name: textOrNull("Nom de localisation invalide."),
      formattedAddress: text("Adresse formatée de localisation invalide."),
      addressLine1: textOrNull("Première ligne d'adresse invalide."),
      addressLine2: textOrNull("Deuxième ligne d'adresse invalide."),
      postcode: textOrNull("Code postal invalide."),
      city: textOrNull("Ville de localisation invalide."),
      region: textOrNull("Région de localisation invalide."),
      country: text("Pays de localisation invalide."),
      countryCode: text("Code pays de localisation invalide."),
      latitude: number("Latitude de localisation invalide."),
      longitude: number("Longitude de localisation invalide."),
      timezone,
    },
    "La localisation reçue est invalide.",
  );

/**
 * The time zone may be null here, and the type below takes that over, so whoever needs one has to
 * ask for the details.
 */
const suggestionSchema = placeWith(textOrNull("Fuseau horaire de suggestion invalide."));
/** A place as the server describes it. */
export type LocationSuggestion = v.InferOutput<typeof suggestionSchema>;

/** Each rule has a sentence of its own. */
const ownSentence = (_path: string, message: string) => message;

const parseSuggestions = answerParser(
  v.array(suggestionSchema, "La réponse de localisation ne contient pas de suggestions."),
  ownSentence,
);
/**
 * Unlike in a suggestion, a null or blank time zone is refused here, since a choice relies on the
 * details to fill that gap.
 */
const parseDetails = answerParser(placeWith(text("Fuseau horaire de localisation invalide.")), ownSentence);
/**
 * Reads the server's object, not typed text. The limits are checked on the pair: latitude 91 with
 * longitude 0 is refused though both are valid numbers.
 */
const parseCoordinates = answerParser(
  v.pipe(
    openObject(
      { latitude: number("La latitude reçue est invalide."), longitude: number("La longitude reçue est invalide.") },
      "Les coordonnées Google Maps reçues sont invalides.",
    ),
    v.check(isOnEarth, "Les coordonnées Google Maps reçues sont hors limites."),
  ),
  ownSentence,
);
/**
 * The fields of data stay unknown at this point; the parsers above give them their types.
 */
const parseBody = answerParser(
  openObject(
    {
      ok: v.literal(true, "Le service de localisation ne respecte pas le contrat API."),
      data: v.custom<Record<string, unknown>>(isPlainObject, "Données du service de localisation invalides."),
    },
    "Réponse du service de localisation invalide.",
  ),
  ownSentence,
);

/**
 * URLSearchParams encodes the values, so a text with "&" or a whole link travels as a single
 * parameter.
 */
const ask = async (operation: string, query: Record<string, string>) => {
  const answer = await authenticatedFetch(`/locations/${operation}?${new URLSearchParams(query)}`, read);
  // Comes before the body is read, so a failed status is told by its number whatever the body
  // holds.
  if (!answer.ok)
    throw new ApiProtocolError(`Service de localisation indisponible: HTTP ${answer.status}`, answer.status);
  // A body that isn't JSON becomes null and is judged by parseBody like any other answer, instead
  // of ending in a SyntaxError.
  return parseBody(await answer.json().catch(() => null)).data;
};

export const locationsApi = Object.freeze({
  autocomplete: async (text: string, lang: string) =>
    parseSuggestions((await ask("autocomplete", { text, lang })).locations),
  details: async (placeId: string, lang: string) => parseDetails((await ask("details", { placeId, lang })).location),
  resolveGoogleMapsShareLink: async (url: string) =>
    parseCoordinates((await ask("google-maps-coordinates", { url })).coordinates),
});
