import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatBytes } from "@/ui/format";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import type { WireguardPeer } from "../records/wireguard";
import { wireguardApi } from "./wireguardApi";
import { formatHandshakeAge, handshakeTone, shortenWireguardKey } from "./wireguardFormats";

type PeerTableProps = {
  peers: WireguardPeer[];
  /** When the list arrived, in seconds: the ages don’t run on. */
  listedAt: number;
};

export const PeerTable = ({ peers, listedAt }: PeerTableProps) => {
  const may = useMay();
  const deletion = useAction(wireguardApi.deletePeer, {
    confirm: (publicKey) => ({
      title: "Supprimer le peer ?",
      text: publicKey,
      confirmButtonText: "Supprimer",
      danger: true,
    }),
    keyOf: (publicKey) => publicKey,
    success: "Peer supprimé.",
    invalidates: [["wifi", "wireguard", "peers"]],
  });

  const columns: FtTableColumn<WireguardPeer>[] = [
    {
      key: "key",
      header: "Clé publique",
      render: ({ publicKey }) => (
        <span title={publicKey} className="whitespace-nowrap font-mono text-sm">
          {shortenWireguardKey(publicKey)}
        </span>
      ),
    },
    {
      key: "ips",
      header: "Allowed IPs",
      render: ({ allowedIps }) => <span className="text-sm">{[allowedIps].flat().join(", ") || "—"}</span>,
    },
    {
      key: "endpoint",
      header: "Endpoint actuel",
      render: ({ endpoint }) => (endpoint ? <span className="text-sm">{endpoint}</span> : "—"),
    },
    {
      key: "handshake",
      header: "Dernier handshake",
      render: ({ latestHandshake }) => (
        <StatusBadge tone={handshakeTone(latestHandshake, listedAt)}>
          {formatHandshakeAge(latestHandshake, listedAt)}
        </StatusBadge>
      ),
    },
    {
      key: "traffic",
      header: "↓ RX / ↑ TX",
      headerClassName: "whitespace-nowrap",
      render: ({ transferRx, transferTx }) => (
        <span className="text-sm *:whitespace-nowrap">
          <span>{formatBytes(transferRx ?? 0)} /</span> <span>{formatBytes(transferTx ?? 0)}</span>
        </span>
      ),
    },
    {
      key: "keepalive",
      header: "Keepalive",
      render: ({ persistentKeepalive = null }) => (persistentKeepalive === null ? "—" : `${persistentKeepalive}s`),
    },
  ];
  const actions: FtTableColumn<WireguardPeer> = {
    key: "actions",
    header: <span className="sr-only">Actions</span>,
    render: ({ publicKey }) => (
      <Button
        look="quiet"
        className="text-danger!"
        disabled={deletion.isPendingFor(publicKey)}
        onClick={() => deletion.run(publicKey)}
      >
        {deletion.isPendingFor(publicKey) ? "…" : "Supprimer"}
      </Button>
    ),
  };
  return (
    <FtTable
      rows={peers}
      columns={may("wifi.delete") ? [...columns, actions] : columns}
      getRowKey={({ publicKey }) => publicKey}
    />
  );
};
