import * as v from "valibot";
import { type LieuInput, lieuInputSchema } from "@/core/records/espaceInputs";
import type { Lieu, LieuType } from "@/core/records/lieu";
import { formatCoordinates, parseCoordinates } from "@/ui/location/coordinates";
import type { LocationSuggestion } from "@/ui/location/locationsApi";

export const lieuTypeLabels: Record<LieuType, string> = {
  site: "Site",
  batiment: "Bâtiment",
  bureau: "Bureau",
  entrepot: "Entrepôt",
  point_vente: "Point de vente",
  salle: "Salle",
  siege_social: "Siège social",
  autre: "Autre",
};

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

const positionSchema = v.pipe(
  v.object({ text: v.string(), isConfirmed: v.boolean() }),
  v.check(
    ({ text }) => !text.trim() || parseCoordinates(text) !== null,
    "Saisissez des coordonnées valides ou un lien Google Maps exploitable.",
  ),
  v.check(
    ({ text, isConfirmed }) => !text.trim() || isConfirmed,
    "Confirmez les coordonnées du lieu avant de l’enregistrer.",
  ),
  v.transform(({ text }) => parseCoordinates(text) ?? { latitude: null, longitude: null }),
);

/** The dialog holds the coordinates as a text to confirm, and the main address as a check box. */
export const lieuDialogSchema = v.pipe(
  v.object({
    ...v.omit(v.object(lieuInputSchema.entries), ["latitude", "longitude"]).entries,
    principal: v.boolean(),
    position: positionSchema,
  }),
  v.transform(
    ({ position, principal, ...fields }): LieuInput => ({
      ...fields,
      ...position,
      description: fields.description || null,
      ...(principal && { principal }),
    }),
  ),
);
export type LieuDialogValues = v.InferInput<typeof lieuDialogSchema>;

/** A stored position counts as confirmed. */
export const lieuDialogValues = ({ latitude, longitude, principal, ...fields }: LieuInput): LieuDialogValues => ({
  ...fields,
  principal: principal === true,
  position: {
    text: latitude === null || longitude === null ? "" : formatCoordinates({ latitude, longitude }),
    isConfirmed: true,
  },
});

const textOrNull = (text: string | null) => text?.trim() || null;

/** The form with the address that a suggestion gives. The id of a town goes when the town is another one. */
export const withSuggestion = (form: LieuDialogValues, place: LocationSuggestion): LieuDialogValues => {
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
    position: { text: formatCoordinates(place), isConfirmed: false },
    fuseauHoraire: textOrNull(place.timezone),
  };
};

type Place = Pick<Lieu, "id" | "parentId">;

/** The places in which another one can stand: neither itself, nor those inside it. */
export const possibleParents = <Found extends Place>(lieux: readonly Found[], editedId: number | null) => {
  const isInside = (lieu: Place) => {
    // Places that were put inside each other in the past end the way up as well.
    const passed = new Set<number>();
    for (let place: Place | undefined = lieu; place && !passed.has(place.id); ) {
      if (place.id === editedId) return true;
      passed.add(place.id);
      const { parentId }: Place = place;
      place = lieux.find(({ id }) => id === parentId);
    }
    return false;
  };
  return lieux.filter((lieu) => !isInside(lieu));
};
