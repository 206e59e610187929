import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { catalogueApi } from "../mediathequesApi";
import type { MediathequeGroupe } from "../records/catalogue";

export const useRecentWorks = (groupe: MediathequeGroupe) =>
  useEspaceQuery(["mediatheques", "recent", groupe], () => catalogueApi.recent(groupe), { staleTime: 5 * 60_000 });
