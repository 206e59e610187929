import type { EspaceCreationDraft } from "./espaceCreationDraft";

/** A form that is ready to be sent, for tests. */
export const draftOfAtelier: EspaceCreationDraft = {
  payload: { nom: "Atelier", telephone: "034 12 345 67", fuseauHoraire: "Indian/Antananarivo", devise: "MGA" },
  location: {
    placeId: "p1",
    name: null,
    formattedAddress: "Lot II, Antananarivo",
    addressLine1: null,
    addressLine2: null,
    postcode: "101",
    city: "Antananarivo",
    region: null,
    country: "Madagascar",
    countryCode: "mg",
    latitude: -18.9,
    longitude: 47.5,
    timezone: "Indian/Antananarivo",
  },
  coordinates: { latitude: -18.91, longitude: 47.52 },
  coordinateInput: "-18.91, 47.52",
};
