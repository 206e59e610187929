import { RefreshCw } from "lucide-react";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { Button } from "@/ui/buttons/Button";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useWireguardPeers } from "./useWireguardPeers";
import { useWireguardServer } from "./useWireguardServer";
import { WireguardPageLayout } from "./WireguardPageLayout";
import { StatusDot, WireguardPanel } from "./WireguardPanel";
import { wireguardApi } from "./wireguardApi";
import { wireguardErrorMessage, wireguardInterfaceName } from "./wireguardFormats";

const WireguardStatusPage = () => {
  const server = useWireguardServer();
  const { list, peers, activeCount } = useWireguardPeers();
  const timeZone = useTimeZone();
  const status = useEspaceQuery(["wifi", "wireguard", "status"], wireguardApi.status, { noCache: true });

  return (
    <PageHeader
      titre="État du VPN WireGuard"
      infos="Consultez l’état du VPN et les informations utiles pour diagnostiquer une connexion."
    >
      <WireguardPageLayout
        server={server}
        peerCount={peers.length}
        activePeerCount={activeCount}
        onRefresh={() => Promise.all([server.loadServer(), list.refetch(), status.refetch()])}
      >
        <WireguardPanel
          highlight={server.healthStatus === "ok"}
          title={
            <>
              <StatusDot status="ok" />
              <span className="whitespace-nowrap">wg show {wireguardInterfaceName(server.serverInfo)}</span>
            </>
          }
          right={
            <div className="flex items-center gap-3">
              <span className="text-muted text-sm">Actualisation manuelle</span>
              <Button icon={RefreshCw} onClick={() => status.refetch()}>
                Forcer
              </Button>
            </div>
          }
        >
          {status.isFetching && <LoadingBubble label="Chargement du statut WireGuard" />}
          {!status.isLoading && (
            <pre className="wrap-anywhere whitespace-pre-wrap rounded-control bg-ink p-3 font-mono text-canvas text-sm dark:bg-canvas dark:text-ink">
              {status.error ? `Erreur: ${wireguardErrorMessage(status.error)}` : status.data}
            </pre>
          )}
          {status.isSuccess && (
            <p className="text-muted text-sm">
              Mis à jour à {new Date(status.dataUpdatedAt).toLocaleTimeString("fr-FR", { timeZone })}
            </p>
          )}
        </WireguardPanel>
      </WireguardPageLayout>
    </PageHeader>
  );
};

export default WireguardStatusPage;
