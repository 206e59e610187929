import { RefreshCw } from "lucide-react";
import type { PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { tabLook } from "@/ui/menu/tabLook";
import type { WireguardServerState } from "./useWireguardServer";
import { StatusDot, WireguardPanel } from "./WireguardPanel";
import { wireguardInterfaceName } from "./wireguardFormats";

type WireguardPageLayoutProps = PropsWithChildren<{
  server: WireguardServerState;
  peerCount: number;
  activePeerCount: number;
  onRefresh: () => unknown;
}>;

/** What both pages of the console show above their content: the server’s interface and the two tabs. */
export const WireguardPageLayout = ({
  server,
  peerCount,
  activePeerCount,
  onRefresh,
  children,
}: WireguardPageLayoutProps) => {
  const pathname = useWorkspacePathname();
  const { serverInfo, healthStatus } = server;
  const tabs = [
    { href: "/comptes/wireguard", label: `Peers (${peerCount})` },
    { href: "/comptes/wireguard/status", label: "● État en direct" },
  ];
  const peers = (
    <StatusBadge tone={activePeerCount > 0 ? "good" : "neutral"}>
      {activePeerCount} / {peerCount}
    </StatusBadge>
  );
  const online = <StatusBadge tone="good">En ligne</StatusBadge>;

  return (
    <div className="flex flex-col gap-4">
      <WireguardPanel
        highlight={healthStatus === "ok"}
        title={
          <>
            <StatusDot status={healthStatus} />
            {wireguardInterfaceName(serverInfo)}
          </>
        }
        right={
          <Button icon={RefreshCw} onClick={onRefresh}>
            Rafraîchir
          </Button>
        }
      >
        {healthStatus === null && <LoadingBubble label="Chargement du serveur WireGuard" />}
        {healthStatus === "down" && (
          <InlineAlert error={new Error("⚠ Service WireGuard inaccessible. Vérifiez que le container est up.")} />
        )}
        {serverInfo && (
          <>
            <div className="grid @2xl:grid-cols-2 gap-4">
              <DetailList
                details={[
                  [
                    "Clé publique",
                    <span key="key" className="font-mono text-sm">
                      {serverInfo.publicKey ?? "—"}
                    </span>,
                  ],
                ]}
              />
              <DetailList details={[["Endpoint public", serverInfo.publicEndpoint ?? "—"]]} />
            </div>
            <DetailList
              details={[
                ["Adresse WG", serverInfo.address ?? "—"],
                ["Port d’écoute", serverInfo.listenPort ?? "—"],
                ["Peers actifs / total", peers],
                ["État", online],
              ]}
            />
          </>
        )}
      </WireguardPanel>
      <nav aria-label="Navigation WireGuard" className="flex gap-1">
        {tabs.map(({ href, label }) => (
          <WorkspaceLink
            key={href}
            href={href}
            aria-current={href === pathname ? "page" : undefined}
            className={tabLook(href === pathname)}
          >
            {label}
          </WorkspaceLink>
        ))}
      </nav>
      {children}
    </div>
  );
};
