/*
 * Asks for the web address that goes with a typed name, but only once useSettled has caught up
 * with the name. Until then, and while a request runs, the caller gets isChecking without domaine
 * or error, so an answer for an earlier name is not shown beside the new one.
 */
import { useQuery } from "@tanstack/react-query";
import { espacesApi } from "@/core/api/espacesApi";
import { useSettled } from "@/ui/data/useSettled";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

const refused = "Impossible de préparer l’adresse web de votre espace. Réessayez en saisissant à nouveau son nom.";

/** The web address that a workspace of this name would get, asked for when the typing pauses. */
export const useSubdomainPreview = (nom: string) => {
  const settled = useSettled(nom, 350);
  const isSettled = settled === nom;
  const { data, error, isFetching } = useQuery({
    queryKey: ["sousDomaine", settled],
    queryFn: () => espacesApi.getSubdomainPreview(settled),
    enabled: isSettled && nom !== "",
  });
  const isChecking = nom !== "" && (!isSettled || isFetching);
  return {
    isChecking,
    domaine: isChecking ? undefined : data?.domaine,
    error: error && !isChecking ? getErrorMessage(error, refused) : undefined,
  };
};
