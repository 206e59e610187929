import { invalidRequest } from "@platform/core/refusal";

export const tookTooLong = () =>
  invalidRequest("La lecture du document a pris trop de temps. Essayez un fichier plus léger.");

export const unpacksTooLarge = () =>
  invalidRequest("Ce fichier contient trop de données une fois décompressé. Essayez un fichier plus léger.");
