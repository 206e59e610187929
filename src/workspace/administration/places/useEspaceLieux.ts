import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceQuery } from "../useEspaceQuery";

const failure = "Impossible de charger vos lieux pour le moment.";

/** The places of the workspace, with those that it has given up if they are wanted. */
export const useEspaceLieux = (isArchiveShown: boolean) => {
  const load = async (espaceId: number) => {
    try {
      return await espacesApi.listLieux(espaceId, isArchiveShown);
    } catch (error) {
      console.error("Chargement des lieux impossible.", error);
      throw new Error(failure);
    }
  };
  const { data, ...reading } = useEspaceQuery(isArchiveShown ? "tousLesLieux" : "lieux", load);
  return { lieux: data, ...reading };
};
