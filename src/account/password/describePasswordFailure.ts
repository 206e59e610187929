/*
 * Gives `describeFailure` the texts for an unreachable server and for a nonconforming error.
 */
import { describeFailure } from "../signIn/describeFailure";

export const describePasswordFailure = describeFailure(
  "Le serveur est momentanément inaccessible. Vérifiez votre connexion puis réessayez.",
  "Une erreur non conforme a interrompu la modification du mot de passe.",
);
