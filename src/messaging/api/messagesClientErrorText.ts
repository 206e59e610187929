import { errorMessageOrFallback } from "@/ui/form/valueFormatting";

export const messagesClientErrorText = (error: unknown) =>
  errorMessageOrFallback(error, "Le client Messages a reçu une erreur invalide.");
