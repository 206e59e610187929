import { describeFailure } from "./describeFailure";

export const signInErrorMessage = describeFailure(
  "Le serveur est momentanément inaccessible.",
  "Une erreur invalide a interrompu la connexion.",
);
