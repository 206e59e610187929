import type { EspaceCreationRequest } from "@/core/records/espaceRequests";
import type { Coordinates } from "@/ui/location/coordinates";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import type { EspaceCreationDraft } from "./espaceCreationDraft";

/** The main place stands where the person confirmed it, which may be away from where its address is thought to be. */
export const buildEspaceCreationRequest = (
  { nom, telephone, fuseauHoraire, devise }: EspaceCreationDraft["payload"],
  location: LocationSuggestion,
  { latitude, longitude }: Coordinates,
): EspaceCreationRequest => ({
  nom,
  telephone,
  fuseauHoraire,
  devise,
  lieuPrincipal: {
    typeLieu: "siege_social",
    nom: location.name ?? nom,
    code: null,
    adresse: location.addressLine1 ?? location.formattedAddress,
    adresseLigne2: location.addressLine2,
    codePostal: location.postcode,
    villeId: null,
    ville: location.city,
    region: location.region,
    pays: location.country,
    paysCode: location.countryCode.toUpperCase(),
    latitude,
    longitude,
    fuseauHoraire: location.timezone,
    responsableNom: null,
    telephone: null,
    description: null,
  },
});
