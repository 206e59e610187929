/*
 * Gives `describeFailure` the two French texts that it uses for failures around an invitation.
 */
import { describeFailure } from "../signIn/describeFailure";

export const invitationErrorText = describeFailure(
  "Le serveur est momentanément inaccessible. Cette page peut être rechargée sans modifier l’invitation.",
  "Une erreur non conforme a interrompu le traitement de l’invitation.",
);
