import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";

/** Whose documents are open here: the person and their workspace. Null for a visitor, who has none on the platform. */
export const useDocumentOwner = () => {
  const { utilisateur } = useAuth();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  return utilisateur && espaceId ? `${utilisateur.utilisateurId}:${espaceId}` : null;
};
