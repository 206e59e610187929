/*
 * Lists the Windows sessions it is given in a table, in the order received. Stations serve only to
 * turn a session's station id into a label, and the status shown is worked out from the clock at
 * render time rather than read straight from the session.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { stationSessionWords, type WifiStation, type WifiWindowsSession } from "../records/station";
import { Moment } from "../widgets/Moment";
import { shownStatus } from "./stationSessions";

type StationSessionHistoryProps = { sessions: WifiWindowsSession[]; stations: WifiStation[] };

export const StationSessionHistory = ({ sessions, stations }: StationSessionHistoryProps) => {
  // A map spares a search through the stations for each row. An id without a station, as when the
  // station list has not loaded, is shown as it is.
  const labels = new Map(stations.map(({ stationId, label }) => [stationId, label]));
  const columns: FtTableColumn<WifiWindowsSession>[] = [
    { key: "station", header: "Poste", render: ({ stationId }) => labels.get(stationId) ?? stationId },
    { key: "plan", header: "Tarif", label: "", render: ({ planName }) => planName },
    {
      key: "price",
      header: "Prix du tarif",
      isNumber: true,
      isKeyFigure: true,
      render: ({ price, currency }) => formatAccountingAmount(price, currency),
    },
    { key: "duration", header: "Durée", isNumber: true, render: (row) => `${row.durationSeconds / 60} min` },
    { key: "start", header: "Début", render: ({ startsAt }) => <Moment at={startsAt} /> },
    {
      key: "state",
      header: "État",
      // A session still marked active after its end is shown as expired: one that ended at 10:00
      // and is rendered at 10:01 no longer reads as active, even before the list is reloaded.
      render: (session) => <StatusWord words={stationSessionWords} value={shownStatus(session)} />,
    },
  ];
  return (
    <section className="flex flex-col gap-3">
      <SectionHeader
        titre="Historique des sessions Windows"
        infos="Consultez les sessions ouvertes sur les postes de ce site."
      >
        <FtTable rows={sessions} columns={columns} getRowKey={({ sessionId }) => sessionId} />
      </SectionHeader>
    </section>
  );
};
