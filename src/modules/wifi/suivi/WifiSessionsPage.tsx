/*
 * Shows who is on a site's Wi-Fi now, above the paged history of earlier sessions. The two halves
 * share only the site id: the live list is fed by the telemetry hook, while the history fetches
 * one page at a time from wifiApi. Search and filters run in the browser on the fetched page, so
 * they never reach rows of another page. Both tables take their durations and traffic from the
 * same formatters.
 */
import { History, Wifi } from "lucide-react";
import { useState } from "react";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { DottedFacts } from "@/ui/DottedFacts";
import { Pager } from "@/ui/data/Pager";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SearchedListContext } from "@/ui/feedback/useAnnouncedResults";
import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilter } from "@/ui/inputs/search/smartFilters";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import type { ObservedClient } from "../live/liveClients";
import { useWifiClientTelemetry } from "../live/useWifiClientTelemetry";
import { type WifiSession, wifiSessionStatusLabels } from "../records/session";
import { useWifiResource } from "../useWifiResource";
import { useWifiRouteId } from "../useWifiRouteId";
import { Moment } from "../widgets/Moment";
import { wifiApi } from "../wifiApi";
import { filterSessions, sessionFilterGroups } from "./sessionFilters";
import { formatRadioLink, formatRates, formatSessionLength, formatTraffic } from "./sessionFormats";

/**
 * The page uses LiveClients and SessionHistory before their const declarations. This works because
 * the function body runs at render time, once the whole module has been evaluated; calling it
 * while the module loads would throw.
 */
const WifiSessionsPage = () => {
  const siteId = useWifiRouteId("siteId");
  // The search field belongs to the history alone. The live list is therefore wrapped in a
  // SearchedListContext set to false, which marks it as a list that no search acts on.
  return (
    <PageHeader titre="Connexions Wi‑Fi" infos="Suivez les connexions en cours et retrouvez les précédentes.">
      <div className="flex flex-col gap-6 *:flex *:flex-col *:gap-3">
        <section>
          <SectionHeader titre="Utilisateurs connectés" infos="Voyez en direct les personnes connectées à votre Wi‑Fi.">
            <SearchedListContext value={false}>
              <LiveClients siteId={siteId} />
            </SearchedListContext>
          </SectionHeader>
        </section>
        <section>
          <SectionHeader
            titre="Historique des sessions"
            infos="Accounting lu directement depuis User Manager, page par page."
          >
            <SessionHistory siteId={siteId} />
          </SectionHeader>
        </section>
      </div>
    </PageHeader>
  );
};

/**
 * Three outcomes, tested in this order: still waiting, nobody connected, then the table. Rows are
 * keyed by device id plus provider session id, so equal session ids from two routers do not
 * collide.
 */
const LiveClients = ({ siteId }: { siteId: number }) => {
  const { clients, liveSessionSeconds, isWaiting } = useWifiClientTelemetry({ siteId });
  // Must come before the empty test: an empty list while waiting does not yet mean that nobody is
  // connected.
  if (isWaiting) {
    return (
      <div role="status" aria-busy aria-label="Lecture des connexions en cours">
        <ListSkeleton />
      </div>
    );
  }
  if (clients.length === 0) {
    const text = "Les clients apparaissent ici dès que le routeur publie une session Hotspot active.";
    return <EmptyState icon={Wifi} titre="Aucun client actif" text={text} />;
  }
  // Built inside the component because the duration column needs liveSessionSeconds, which comes
  // from the hook. The history's columns need nothing from a render and live at module level.
  const columns: FtTableColumn<ObservedClient>[] = [
    {
      key: "client",
      header: "Client",
      // Uses || and not ??, so an empty hostname also falls through to the next name: DHCP,
      // Hotspot, MAC address, then IP.
      render: (client) => client.dhcpHostname || client.hotspotHostname || client.clientMac || client.clientIp || "—",
    },
    {
      key: "mac",
      header: "MAC",
      headerClassName: "w-44",
      isTableOnly: true,
      render: ({ clientMac }) => <Mac address={clientMac} />,
    },
    { key: "ip", header: "IP", label: "", render: ({ clientIp }) => clientIp ?? "—" },
    { key: "router", header: "Routeur", label: "", render: ({ deviceName }) => deviceName },
    { key: "plan", header: "Plan", label: "", render: ({ planName }) => planName ?? "—" },
    {
      key: "length",
      header: "Durée",
      headerClassName: "w-22",
      isNumber: true,
      isKeyFigure: true,
      render: (client) => formatSessionLength(liveSessionSeconds(client)),
    },
    {
      key: "traffic",
      header: "Consommation",
      label: "",
      headerClassName: "w-30",
      isNumber: true,
      render: formatTraffic,
    },
    {
      key: "rate",
      header: "Débit actuel",
      label: "",
      headerClassName: "w-38",
      // The formatter returns one string for both directions, such as "↓ 999 bit/s · ↑ 1,5
      // Kbit/s", which is cut here into two facts.
      render: (client) => (
        <DottedFacts facts={splitFigures(formatRates(client.downloadBitsPerSecond, client.uploadBitsPerSecond))} />
      ),
    },
    {
      key: "radio",
      header: "Liaison Wi-Fi",
      headerClassName: "w-38",
      isTableOnly: true,
      // Gives three facts when the signal is known (down, up, dBm), two when only rates are known,
      // and the single fact "—" when there is nothing.
      render: (client) => <DottedFacts facts={splitFigures(formatRadioLink(client))} />,
    },
  ];
  // Fixed columns: the figures change at each report.
  return (
    <FtTable
      className="table-fixed"
      rows={clients}
      columns={columns}
      getRowKey={({ deviceId, providerSessionId }) => `${deviceId}:${providerSessionId}`}
    />
  );
};

/**
 * The formatters put a no-break space before some dots and a plain space before others. In
 * JavaScript \s matches both, so one pattern splits them all, and the no-break spaces inside each
 * figure survive.
 */
const splitFigures = (text: string) => text.split(/\s·\s/);

const Mac = ({ address }: { address: string }) => <span className="whitespace-nowrap">{address}</span>;

/**
 * Goes both to the API call and to the Pager, which must agree on the size of a page.
 */
const pageSize = 25;

const historyColumns: FtTableColumn<WifiSession>[] = [
  { key: "client", header: "Client", render: ({ clientHostname }) => clientHostname ?? "—" },
  { key: "mac", header: "MAC", label: "", render: ({ clientMac }) => (clientMac ? <Mac address={clientMac} /> : "—") },
  { key: "ip", header: "IP", label: "", render: ({ clientIp }) => clientIp ?? "—" },
  { key: "start", header: "Début", label: "", render: ({ startedAt }) => <Moment at={startedAt} /> },
  { key: "length", header: "Durée", isNumber: true, render: (row) => formatSessionLength(row.sessionSeconds) },
  { key: "traffic", header: "Trafic", isNumber: true, render: formatTraffic },
  {
    key: "status",
    header: "État",
    label: "",
    render: ({ status }) => <StatusWord words={wifiSessionStatusLabels} value={status} />,
  },
];

/** The search and the filters apply to the page that is shown. */
const SessionHistory = ({ siteId }: { siteId: number }) => {
  // No debounce is needed: the search only sifts rows already in memory and is not part of the
  // request.
  const { search, setSearch, page, setPage } = useListState({ debounceMs: 0 });
  const [filters, setFilters] = useState<SmartInputFilter[]>([]);
  // The page number is part of the key, the search and the filters are not: only a change of site
  // or page asks for other rows.
  const history = useWifiResource(["sessions", siteId, page], () => wifiApi.sessions(siteId, page, pageSize));
  const timeZone = useTimeZone();
  // Holds the unfiltered page. It feeds the filter choices and the Pager's row count, so neither
  // shrinks when a search narrows the table.
  const sessions = history.data?.items ?? [];
  const found = filterSessions(sessions, search, filters, timeZone);

  // An empty table has two meanings, each with its own text: nothing matches on this page, or
  // there are no sessions. A search made only of spaces counts as no search.
  const nothing =
    search.trim() || filters.length > 0
      ? {
          titre: "Aucune session trouvée",
          text: "Aucune session ne correspond à cette recherche ou à ces filtres sur cette page.",
        }
      : {
          titre: "Aucune session Wi‑Fi",
          text: "Les sessions apparaîtront ici dès que User Manager reçoit l’accounting RADIUS du routeur.",
        };
  // The Pager stays outside QueryView and also shows without data once the page is past 1, so a
  // user whose page is loading or has failed can still go back.
  return (
    <>
      <SmartInput
        placeholder="Sur cette page : MAC, IP, client ou statut"
        value={search}
        onSearchChange={setSearch}
        filterGroups={sessionFilterGroups(sessions)}
        onFiltersChange={(chosen) => {
          // New filters restart at the first page, since they say nothing about the other pages;
          // the user then moves through the history from its start.
          setFilters(chosen);
          setPage(1);
        }}
      />
      <QueryView
        query={history}
        loading="Chargement des sessions Wi-Fi"
        errorTitle="Chargement des sessions Wi‑Fi impossible"
      >
        {() =>
          found.length === 0 ? (
            <EmptyState icon={History} {...nothing} />
          ) : (
            <FtTable rows={found} columns={historyColumns} getRowKey={({ sessionId }) => sessionId} />
          )
        }
      </QueryView>
      {(history.data || page > 1) && (
        <Pager
          page={page}
          pageSize={pageSize}
          rowCount={sessions.length}
          hasNext={history.data?.hasNext ?? false}
          disabled={history.isLoading}
          onPageChange={setPage}
        />
      )}
    </>
  );
};

export default WifiSessionsPage;
