import { useEffect } from "react";
import { useAuth } from "@/core/session/contextAuthentification";
import { toError } from "@/core/session/toError";

/** Sent by the profile page after a new photo has been uploaded. */
const photoUpdatedEvent = "compte:photo:updated";

/** Shows the person's new photo as soon as there is one. */
export const useOwnPhotoRefresh = () => {
  const { refreshSession } = useAuth();
  useEffect(() => {
    const refresh = async () => {
      try {
        if (!(await refreshSession())) throw new Error("La session a expiré pendant la synchronisation de la photo.");
      } catch (thrown) {
        const error = toError(thrown, "La synchronisation de la photo a reçu une erreur invalide.");
        console.error("La photo du compte n’a pas pu être synchronisée.", error);
      }
    };
    window.addEventListener(photoUpdatedEvent, refresh);
    return () => window.removeEventListener(photoUpdatedEvent, refresh);
  }, [refreshSession]);
};
