import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";

/** The places of the active workspace that aren’t archived. */
export const useActiveLieux = () => useEspaceQuery(["espace", "lieux", "actifs"], espacesApi.listActiveLieux);
