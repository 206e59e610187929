/*
 * Binds describeFailure to the two French texts meant for a failed registration.
 */
import { describeFailure } from "../signIn/describeFailure";

export const describeRegistrationFailure = describeFailure(
  "Le serveur est momentanément inaccessible. Vérifiez votre connexion puis réessayez.",
  "Une erreur non conforme a interrompu l’inscription.",
);
