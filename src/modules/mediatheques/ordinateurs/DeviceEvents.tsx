/*
 * Lists the synchronisation events of one computer in a table, or an empty state when there are
 * none. The rows are drawn in the order in which the events arrive: nothing here sorts or cuts
 * them, so the order and the limit of 50 stated in the heading rest on the data. The event id
 * serves as row key and must therefore be unique in the list.
 */
import { History } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import { serviceStateWords } from "../records/desktopWords";
import type { MediathequeDevice } from "../records/devices";
import { useReportTime } from "./useReportTime";

export const DeviceEvents = ({ device: { events } }: { device: MediathequeDevice }) => {
  const formatReportTime = useReportTime();
  return (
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
              render: ({ state }) => <StatusWord words={serviceStateWords} value={state} />,
            },
            {
              key: "revision",
              header: "Révision confirmée / demandée",
              label: "Révision",
              // Confirmed comes first and requested second, in the order of the header: 41
              // confirmed out of 42 requested reads "41 / 42".
              render: ({ completedRevision, requestedRevision }) => `${completedRevision} / ${requestedRevision}`,
            },
            { key: "detail", header: "Détail", label: "", isWide: true, render: ({ error }) => error ?? "—" },
          ]}
        />
      )}
    </section>
  );
};
