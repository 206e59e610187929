/*
 * Describes what the creation form holds, and checks the request built from it. typedFields is
 * shared, so name, phone and currency meet the same rules in the form and again in the request. In
 * between, the address and time zone are drawn from the chosen location, which the form schema
 * checks only for being a plain object.
 */
import * as v from "valibot";
import { deviseSchema } from "@/core/records/espaceInputs";
import type { EspaceCreationRequest } from "@/core/records/espaceRequests";
import { exactText, parseInput } from "@/core/records/inputs";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Coordinates } from "@/ui/location/coordinates";
import type { LocationSuggestion } from "@/ui/location/locationsApi";

const typedFields = {
  nom: exactText("Le nom", 180),
  telephone: exactText("Le numéro de téléphone", 64),
  devise: deviseSchema,
};

export const creationInput = v.object({
  ...typedFields,
  location: v.nullable(v.custom<LocationSuggestion>(isPlainObject)),
  coordinates: v.nullable(v.custom<Coordinates>(isPlainObject)),
  coordinateInput: v.string(),
  isPositionConfirmed: v.boolean(),
  logo: v.nullable(v.file()),
  cover: v.nullable(v.file()),
});
export type CreationValues = v.InferInput<typeof creationInput>;
export type CreationOutput = v.InferOutput<typeof creationInput>;

/**
 * Inside lieuPrincipal only adresse has a rule; v.object lets the undeclared keys pass.
 */
const requestRules = v.object({
  ...typedFields,
  lieuPrincipal: v.object({ adresse: exactText("L’adresse", 1000) }),
  fuseauHoraire: exactText("Le fuseau horaire", 64),
});

/** Also checks what comes from the chosen address rather than from a field. */
export const validateEspaceCreationRequest = (request: EspaceCreationRequest) => {
  parseInput(requestRules, request);
};
