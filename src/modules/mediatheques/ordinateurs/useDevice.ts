import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { catalogueApi } from "../mediathequesApi";

/** The status of one of the library's computers: its page, the dashboard and the transfers share one answer. */
export const useDevice = (id: string | null) =>
  useEspaceQuery(["mediatheques", "ordinateurs", id], id ? () => catalogueApi.device(id) : null, {
    refreshOn: ["mediathequeDeviceChanged", "mediathequeInventoryChanged"],
  });
