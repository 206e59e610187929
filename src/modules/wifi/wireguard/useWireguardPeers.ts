import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { wireguardApi } from "./wireguardApi";
import { isActivePeer } from "./wireguardFormats";

export const useWireguardPeers = () => {
  const list = useEspaceQuery(["wifi", "wireguard", "peers"], wireguardApi.peers);
  const peers = list.data ?? [];
  /** In seconds: the ages of the handshakes are measured from there. */
  const listedAt = Math.floor(list.dataUpdatedAt / 1000);
  return { list, peers, listedAt, activeCount: peers.filter((peer) => isActivePeer(peer, listedAt)).length };
};
