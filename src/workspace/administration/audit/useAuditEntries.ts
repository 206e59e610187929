import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { espacesApi } from "@/core/api/espacesApi";
import type { AuditQuery } from "@/core/records/espaceRequests";
import { useSettled } from "@/ui/data/useSettled";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";

/** What somebody types is asked for when they pause. */
const pause = 250;

/** The entries that the query asks for. The former ones stay until they are there. */
export const useAuditEntries = (query: AuditQuery) => {
  const { espaceId } = useEspaceWorkspace();
  const wanted = JSON.stringify(query);
  const settled = useSettled(wanted, pause);
  const { data, error, isFetching, refetch } = useQuery({
    queryKey: ["espace", espaceId, "audit", settled],
    queryFn: () => espacesApi.getAuditLogs(espaceId, JSON.parse(settled)),
    placeholderData: keepPreviousData,
    retry: false,
    networkMode: "always",
  });
  return {
    entries: (!error && data) || [],
    isLoading: isFetching || settled !== wanted,
    error: error && getErrorMessage(error, "Impossible de charger l’audit de l’espace."),
    reload: refetch,
  };
};
