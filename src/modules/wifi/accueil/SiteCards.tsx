/*
 * Shows one site's home: a grid of cards that lead to its pages, with banners above for what
 * failed to load. The counts of routers, connections and alerts come with the site given by the
 * parent, while the Windows posts, their sessions and the day's revenue are queried here. A failed
 * query leaves the cards usable, with a dash or a word in place of its figure. The ticket card
 * changes no page: it opens the sale in a modal over the grid.
 */
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { useWifiStations, useWindowsSessions } from "../postes/stationQueries";
import type { WifiSite } from "../records/site";
import { isCurrentSession } from "../records/station";
import { FailureBanner } from "../widgets/FailureBanner";
import { useWifiDashboard } from "../wifiQueries";
import { TicketModal } from "./TicketModal";

/** The ways into a site’s pages, with its live counts, and the quick sale. */
export const SiteCards = ({ site }: { site: WifiSite }) => {
  // These counts are as fresh as the parent's site: the retries below don't reload them.
  const { siteId, name, deviceCount, activeSessionCount, openAlertCount } = site;
  const router = useWorkspaceRouter();
  // One right is checked here, for the ticket card; the other cards are shown to whoever sees the
  // site.
  const may = useMay();
  const stations = useWifiStations(siteId);
  const sessions = useWindowsSessions(siteId);
  const dashboard = useWifiDashboard();
  // Stays undefined until the sessions are loaded, which keeps "Chargement" apart from a true 0. A
  // session must be both active and current: of three, with one ended and one active but not
  // current, the label counts 1. After a failure the card says "Indisponible" in a neutral tone,
  // even if older data still gives a count.
  const running = sessions.data?.filter((session) => session.status === "active" && isCurrentSession(session));
  const runningLabel = running ? `${running.length} session(s) en cours` : "Chargement";
  // The dashboard is asked for without a siteId, so this sum covers all sites, as the card's field
  // says. The currency comes with the amount; a dash stands until both are there.
  const revenue = dashboard.data ? formatAccountingAmount(dashboard.data.todayRevenue, dashboard.data.currency) : "—";

  // The modal is mounted only while this is true, so a sale reopened later starts with a fresh
  // choice and no earlier ticket.
  const [isSelling, setSelling] = useState(false);
  // Returns a handler and moves nowhere during render: for site 7, goTo("alerts") gives a function
  // that opens /espace/wifi/sites/7/alerts.
  const goTo = (page: string) => () => router.push(`/espace/wifi/sites/${siteId}/${page}`);
  /** A click on a card does what its first button does. */
  const opens = (label: string, onClick: () => void) => ({ onOpen: onClick, primaryAction: { label, onClick } });

  // The posts and their sessions share one banner, which shows the stations' error first and
  // reloads both. A site without routers gets a hint but keeps its cards, as the Windows posts
  // don't depend on one. For the connected posts, a real 0 is shown as 0, and the dash means not
  // loaded.
  return (
    <>
      <FailureBanner title="Chargement des ventes impossible" error={dashboard.error} onRetry={dashboard.refetch} />
      <FailureBanner
        title="Suivi des postes indisponible"
        error={stations.error ?? sessions.error}
        onRetry={() => Promise.all([stations.refetch(), sessions.refetch()])}
      />
      {deviceCount === 0 && (
        <p className="mb-3 rounded-control bg-info-soft p-3 sm:mb-4">
          Les tickets passent par un routeur, et ce site n’en a pas encore.{" "}
          <WorkspaceLink href={`/espace/wifi/sites/${siteId}/devices`} className="font-semibold text-accent underline">
            Routeurs du site
          </WorkspaceLink>
        </p>
      )}
      <CardAccueilGrid>
        {may("wifi.create") && (
          <CardAccueil
            eyebrow="Hotspot"
            title="Nouveau ticket"
            statusLabel="QR code immédiat"
            fields={[{ label: "Accès", value: "Créer ou vendre un ticket prêt" }]}
            {...opens("Créer un ticket", () => setSelling(true))}
            secondaryAction={{ label: "Tous les tickets", onClick: goTo("vouchers") }}
          />
        )}
        <CardAccueil
          eyebrow="Cybercafé"
          title="Postes Windows"
          statusLabel={sessions.error ? "Indisponible" : runningLabel}
          statusTone={running?.length && !sessions.error ? "info" : "neutral"}
          fields={[
            { label: "Connectés", value: stations.data?.filter(({ connected }) => connected).length ?? "—" },
            { label: "Action", value: "Démarrer ou terminer une session" },
          ]}
          {...opens("Gérer les postes", goTo("stations"))}
        />
        <CardAccueil
          eyebrow="Hotspot"
          title="Connexions Wi‑Fi"
          statusLabel={`${activeSessionCount} active(s)`}
          statusTone={activeSessionCount > 0 ? "info" : "neutral"}
          fields={[{ label: "Site", value: name }]}
          {...opens("Voir les sessions", goTo("sessions"))}
        />
        <CardAccueil
          eyebrow="Activité"
          title="Ventes Wi‑Fi"
          statusLabel="Aujourd’hui"
          fields={[{ label: "Tous les sites", value: revenue }]}
          {...opens("Voir les ventes", goTo("sales"))}
        />
        <CardAccueil
          eyebrow="Surveillance"
          title="Alertes"
          statusLabel={openAlertCount === 0 ? "Aucune alerte" : `${openAlertCount} ouverte(s)`}
          statusTone={openAlertCount === 0 ? "good" : "warning"}
          fields={[{ label: "Site", value: name }]}
          {...opens("Voir les alertes", goTo("alerts"))}
        />
        <CardAccueil
          eyebrow="Tickets"
          title="Lots de tickets"
          statusLabel="Préparer du stock"
          fields={[{ label: "Action", value: "Créer, imprimer et suivre les lots" }]}
          {...opens("Gérer les lots", goTo("voucher-batches"))}
        />
      </CardAccueilGrid>
      {isSelling && <TicketModal siteId={siteId} onClose={() => setSelling(false)} />}
    </>
  );
};
