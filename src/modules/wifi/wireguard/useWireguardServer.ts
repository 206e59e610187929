import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { WireguardServer } from "../records/wireguard";
import { wireguardApi } from "./wireguardApi";

export type WireguardServerState = {
  serverInfo: WireguardServer | null;
  /** Null before the first answer. */
  healthStatus: "ok" | "down" | null;
  loadServer: () => Promise<unknown>;
};

export const useWireguardServer = (): WireguardServerState => {
  const { data, error, refetch } = useEspaceQuery(["wifi", "wireguard", "server"], wireguardApi.server);
  const loadServer = () => refetch();
  if (error) return { serverInfo: null, healthStatus: "down", loadServer };
  return { serverInfo: data ?? null, healthStatus: data ? "ok" : null, loadServer };
};
