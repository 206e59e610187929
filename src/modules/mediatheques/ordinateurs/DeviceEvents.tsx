import { History } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import type { DesktopServiceState } from "../records/desktopReports";
import type { MediathequeDevice } from "../records/devices";
import { serviceStateLabels } from "./deviceTexts";
import { formatReportTime } from "./reportFormats";

const toneOf = (state: DesktopServiceState) => {
  if (state === "error") return "bad";
  return state === "idle" ? "good" : "neutral";
};

export const DeviceEvents = ({ device: { events } }: { device: MediathequeDevice }) => (
  <section className="grid gap-4">
    <SectionHeader
      titre="Journal des synchronisations"
      infos="Les 50 derniers événements transmis par cet ordinateur, du plus récent au plus ancien."
    />
    {events.length === 0 ? (
      <EmptyState icon={History} titre="Aucun événement reçu" text="" />
    ) : (
      <FtTable
        rows={events}
        getRowKey={({ eventId }) => eventId}
        columns={[
          { key: "date", header: "Date", render: ({ observedAt }) => formatReportTime(observedAt) },
          {
            key: "state",
            header: "État",
            label: "",
            render: ({ state }) => <StatusBadge tone={toneOf(state)}>{serviceStateLabels[state]}</StatusBadge>,
          },
          {
            key: "revision",
            header: "Révision confirmée / demandée",
            label: "Révision",
            render: ({ completedRevision, requestedRevision }) => `${completedRevision} / ${requestedRevision}`,
          },
          { key: "detail", header: "Détail", label: "", isWide: true, render: ({ error }) => error ?? "—" },
        ]}
      />
    )}
  </section>
);
