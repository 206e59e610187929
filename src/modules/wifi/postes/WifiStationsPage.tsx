/*
 * Shows the Windows stations of one site as cards, with the history of their sessions below.
 * Stations, tariffs and sessions load separately, and the page joins them: each card gets the
 * current session of its station and learns whether a tariff is on offer. Starting a session is
 * the one step that the page holds itself, as the id of the station whose modal is open. The other
 * commands go through a single actions object shared by the cards.
 */
import { Monitor, Tags } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { ModuleInstallLink } from "@/workspace/modules/install/ModuleInstallLink";
import { isCurrentSession } from "../records/station";
import { useWifiRouteId } from "../useWifiRouteId";
import { StartSessionModal } from "./StartSessionModal";
import { StationCard } from "./StationCard";
import { StationSessionHistory } from "./StationSessionHistory";
import { useStationTariffs, useWifiStations, useWindowsSessions } from "./stationQueries";
import { useStationActions } from "./useStationActions";

/**
 * The link to the tariffs is shown only to someone who may manage the settings; others see the
 * same card without it.
 */
const NoTariff = () => {
  const mayManage = useMay()("wifi.settings.manage");
  return (
    <SectionHeader
      mode="card"
      titre="Tarifs des postes Windows"
      infos="Offres et durées disponibles pour les sessions de ce site."
    >
      <EmptyState
        icon={Tags}
        titre="Aucun tarif pour les postes"
        text="Associez un tarif avant de démarrer une session Windows."
        isAllowed={mayManage}
        action={
          mayManage && (
            <WorkspaceLink href="/espace/wifi/plans" className="btn-blanc">
              Mes tarifs
            </WorkspaceLink>
          )
        }
      />
    </SectionHeader>
  );
};

const noStation = (
  <SectionHeader mode="card" titre="Postes Windows" infos="">
    <EmptyState
      icon={Monitor}
      titre="Aucun poste enregistré"
      text="Installez l’extension WiFi sur chaque ordinateur de ce site : il apparaît ici de lui-même, dès qu’elle l’a enregistré."
      action={<ModuleInstallLink moduleKey="wifi" />}
    />
  </SectionHeader>
);

const WifiStationsPage = () => {
  const siteId = useWifiRouteId("siteId", "Site WiFi invalide.");
  const stations = useWifiStations(siteId);
  const tariffs = useStationTariffs(siteId);
  const sessions = useWindowsSessions(siteId);
  // Only the first error is shown, in the order stations, tariffs, sessions.
  useToastFeedback({ error: (stations.error ?? tariffs.error ?? sessions.error)?.message });

  // Created once for the page, so a running action disables the commands on every card, not just
  // on the one that was clicked.
  const actions = useStationActions(siteId);
  // The station for which the start modal is open; null keeps it closed.
  const [startingId, setStartingId] = useState<string | null>(null);

  // Empty while loading as well as when nothing is assigned. That is why the notice about missing
  // tariffs also checks that the data has arrived; otherwise it would flash during each first
  // load.
  const offered = tariffs.data?.filter((tariff) => tariff.assigned) ?? [];
  // The arrow function matters: isCurrentSession takes the present time as an optional second
  // argument, and filter would hand it the index if it were passed directly. Only these sessions
  // reach the cards, while the history receives the whole list.
  const current = sessions.data?.filter((session) => isCurrentSession(session)) ?? [];
  return (
    <PageHeader titre="Postes Windows" infos="Ouvrez et terminez les sessions des ordinateurs de ce site.">
      <div className="flex flex-col gap-6">
        {tariffs.data && offered.length === 0 && <NoTariff />}
        <QueryView
          query={stations}
          loading="Chargement des postes Windows"
          skeleton={<CardsSkeleton />}
          empty={noStation}
        >
          {(rows) => (
            <CardAccueilGrid>
              {rows.map((station) => (
                <StationCard
                  key={station.stationId}
                  station={station}
                  session={current.find(({ stationId }) => stationId === station.stationId)}
                  hasTariff={offered.length > 0}
                  actions={actions}
                  onStart={() => setStartingId(station.stationId)}
                />
              ))}
            </CardAccueilGrid>
          )}
        </QueryView>
        {sessions.data && sessions.data.length > 0 && (
          <StationSessionHistory sessions={sessions.data} stations={stations.data ?? []} />
        )}
      </div>
      {startingId !== null && (
        <StartSessionModal
          siteId={siteId}
          stationId={startingId}
          tariffs={offered}
          onClose={() => setStartingId(null)}
        />
      )}
    </PageHeader>
  );
};

export default WifiStationsPage;
