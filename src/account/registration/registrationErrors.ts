import { ApiHttpError } from "@/core/records/apiErrors";
import { describeFailure } from "../signIn/describeFailure";

export const describeRegistrationFailure = describeFailure(
  "Le serveur est momentanément inaccessible. Vérifiez votre connexion puis réessayez.",
  "Une erreur non conforme a interrompu l’inscription.",
);

/** Whether the platform no longer has the registration that was asked for. */
export const isDraftGone = (failure: unknown) =>
  failure instanceof ApiHttpError &&
  (failure.code === "registrationDraftNotFound" || failure.code === "registrationDraftExpired");
