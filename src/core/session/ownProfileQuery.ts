import { queryOptions } from "@tanstack/react-query";
import { utilisateursApi } from "@/core/api/utilisateursApi";

/** The signed-in person's own profile, which the frames of the account and of the workspaces also name them by. */
export const ownProfileQuery = (utilisateurId: number) =>
  queryOptions({
    queryKey: ["utilisateur", utilisateurId, "profil"],
    queryFn: utilisateursApi.getProfile,
    staleTime: 60_000,
  });
