import { ApiNetworkError } from "@/core/records/apiErrors";

/** The French sentence of whatever an operation threw, or the given one when it carries none. */
export const getErrorMessage = (error: unknown, fallback: string) => {
  // The message of this error is for the console.
  if (error instanceof ApiNetworkError) return "Connexion impossible. Vérifiez votre connexion puis réessayez.";
  if (error instanceof Error && error.message) return error.message;
  return typeof error === "string" && error.trim() ? error : fallback;
};
