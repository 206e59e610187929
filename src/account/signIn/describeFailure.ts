import { ApiNetworkError } from "@/core/records/apiErrors";

/** What the person reads when something fails, in the words of its page. The platform's own sentences stay as they are. */
export const describeFailure = (unreachable: string, invalid: string) => (error: unknown) => {
  if (error instanceof ApiNetworkError) return unreachable;
  return error instanceof Error ? error.message : invalid;
};

export const signInErrorMessage = describeFailure(
  "Le serveur est momentanément inaccessible.",
  "Une erreur invalide a interrompu la connexion.",
);
