import { ApiNetworkError } from "@/core/records/apiErrors";
import { errorMessageOrFallback } from "@/core/values/valueFormatting";

/** What the person reads when something fails, in the words of its page. The platform's own sentences stay as they are. */
export const describeFailure = (unreachable: string, invalid: string) => (error: unknown) =>
  error instanceof ApiNetworkError ? unreachable : errorMessageOrFallback(error, invalid);

export const signInErrorMessage = describeFailure(
  "Le serveur est momentanément inaccessible.",
  "Une erreur invalide a interrompu la connexion.",
);
