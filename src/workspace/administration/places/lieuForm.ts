import type { Lieu, LieuInput } from "@/core/records/lieu";
import type { LocationSuggestion } from "@/ui/location/locationsApi";

export const emptyLieuForm: LieuInput = {
  parentId: null,
  typeLieu: "site",
  nom: "",
  code: null,
  adresse: null,
  adresseLigne2: null,
  codePostal: null,
  villeId: null,
  ville: null,
  region: null,
  pays: null,
  paysCode: null,
  latitude: null,
  longitude: null,
  fuseauHoraire: null,
  responsableNom: null,
  responsableUtilisateurId: null,
  telephone: null,
  description: null,
};

/** What a form can change of a place. The main address and the registered office are told only where they are so. */
export const lieuFormOf = ({
  id: _id,
  espaceId: _espaceId,
  creeParUtilisateurId: _creeParUtilisateurId,
  archiveLe: _archiveLe,
  dateCreation: _dateCreation,
  dateModification: _dateModification,
  principal,
  siegeLegal,
  ...fields
}: Lieu): LieuInput => ({ ...fields, ...(principal && { principal }), ...(siegeLegal && { siegeLegal }) });

/** A text as the form keeps it: null where there is none. */
export const textOrNull = (text: string | null) => text?.trim() || null;

/** The form with the address that a suggestion gives. The id of a town goes when the town is another one. */
export const withSuggestion = (form: LieuInput, place: LocationSuggestion): LieuInput => {
  const ville = textOrNull(place.city);
  return {
    ...form,
    adresse: textOrNull(place.addressLine1) ?? textOrNull(place.formattedAddress),
    adresseLigne2: textOrNull(place.addressLine2),
    codePostal: textOrNull(place.postcode),
    villeId: ville === form.ville ? form.villeId : null,
    ville,
    region: textOrNull(place.region),
    pays: textOrNull(place.country),
    paysCode: textOrNull(place.countryCode)?.toUpperCase() ?? null,
    latitude: place.latitude,
    longitude: place.longitude,
    fuseauHoraire: textOrNull(place.timezone),
  };
};
