import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatDateTime } from "@/ui/format";
import { formatAccountingAmount } from "@/ui/money/accountingAmount";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import type { WifiStation, WifiWindowsSession } from "../records/station";
import { sessionState } from "./stationSessions";

type StationSessionHistoryProps = { sessions: WifiWindowsSession[]; stations: WifiStation[] };

export const StationSessionHistory = ({ sessions, stations }: StationSessionHistoryProps) => {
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
    { key: "start", header: "Début", render: ({ startsAt }) => formatDateTime(startsAt, { dateStyle: "short" }) },
    {
      key: "state",
      header: "État",
      render: (session) => {
        const { label, tone } = sessionState(session);
        return <StatusBadge tone={tone}>{label}</StatusBadge>;
      },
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
