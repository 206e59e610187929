/*
 * Gives an unknown error a text to show, with one fixed fallback for messaging.
 */
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

export const messagesClientFailure = "Le client Messages a reçu une erreur invalide.";

export const messagesClientErrorText = (error: unknown) => getErrorMessage(error, messagesClientFailure);
