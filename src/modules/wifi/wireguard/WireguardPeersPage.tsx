import { RefreshCw } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { ClientConfigurationForm } from "./ClientConfigurationForm";
import { PeerForm } from "./PeerForm";
import { PeerTable } from "./PeerTable";
import { useWireguardPeers } from "./useWireguardPeers";
import { useWireguardServer } from "./useWireguardServer";
import { WireguardPageLayout } from "./WireguardPageLayout";
import { WireguardPanel } from "./WireguardPanel";

const WireguardPeersPage = () => {
  const may = useMay();
  const server = useWireguardServer();
  const { list, peers, listedAt, activeCount } = useWireguardPeers();
  useToastFeedback({ error: list.isFetching ? null : list.error?.message });

  const highlight = server.healthStatus === "ok";
  return (
    <PageHeader
      titre="Connexions VPN WireGuard"
      infos="Gérez les appareils autorisés à se connecter au VPN et leurs configurations."
    >
      <WireguardPageLayout
        server={server}
        peerCount={peers.length}
        activePeerCount={activeCount}
        onRefresh={() => Promise.all([server.loadServer(), list.refetch()])}
      >
        {may("wifi.settings.manage") && (
          <>
            <WireguardPanel title="Générer un QR code de configuration client" highlight={highlight}>
              <ClientConfigurationForm />
            </WireguardPanel>
            <WireguardPanel title="Ajouter un peer" highlight={highlight}>
              <PeerForm />
            </WireguardPanel>
          </>
        )}
        <WireguardPanel
          highlight={highlight}
          frameless={peers.length > 0}
          title={
            <>
              Peers configurés{" "}
              {peers.length > 0 && (
                <span className="font-normal text-muted text-sm">
                  {`${activeCount} actif${activeCount === 1 ? "" : "s"} (handshake < 3 min)`}
                </span>
              )}
            </>
          }
          right={
            <Button icon={RefreshCw} onClick={() => list.refetch()}>
              Rafraîchir
            </Button>
          }
        >
          {list.isLoading && <LoadingBubble label="Chargement des peers" />}
          {list.data?.length === 0 && <p className="text-muted">Aucun peer configuré.</p>}
          {peers.length > 0 && <PeerTable peers={peers} listedAt={listedAt} />}
        </WireguardPanel>
      </WireguardPageLayout>
    </PageHeader>
  );
};

export default WireguardPeersPage;
