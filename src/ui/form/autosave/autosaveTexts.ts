import { ApiHttpError, ApiNetworkError } from "@/core/records/apiErrors";
import { getErrorMessage } from "../../toasts/getErrorMessage";

/** The reason alone doesn't tell that something is unsaved. Null without an error. */
export const describeUnsaved = (error: unknown) => {
  if (!error) return null;
  if (error instanceof ApiNetworkError)
    return "Modifications non enregistrées : connexion impossible. Gardez cette page ouverte jusqu’à son retour.";
  if (error instanceof ApiHttpError && error.code === "concurrentUpdate")
    return "Modifications non enregistrées : quelqu’un d’autre enregistre ce document en même temps. Nouvel essai dans un instant.";
  return `Modifications non enregistrées. ${getErrorMessage(error, "Le document n’a pas pu être enregistré.")}`;
};
