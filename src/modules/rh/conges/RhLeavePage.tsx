/*
 * Lists leave requests and opens the chosen one for a decision below the table. The right
 * rh.leave.read decides whether the rows are those of the whole team or the member's own. A row's
 * button puts its id in examinedIds, and each render matches those ids with the loaded rows again,
 * so a panel depends on the current state of its request. Asking for leave is separate: a flag
 * mounts LeaveRequestModal over the page.
 */
import { CalendarOff, Plus } from "lucide-react";
import { Activity, useState } from "react";
import { countOf } from "@/core/values/countOf";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { breakable } from "../breakable";
import { type RhLeave, rhLeaveStatusLabels } from "../records/followUp";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { LeaveDecision } from "./LeaveDecision";
import { LeaveRequestModal } from "./LeaveRequestModal";

/**
 * Milliseconds in a day: 24 × 60 × 60 × 1000. Date-only text is parsed as midnight UTC, so clock
 * changes do not disturb the division. From the 3rd to the 5th of a month the difference is 2
 * days, and adding 1 gives 3; a leave that starts and ends on the same day gives 0 + 1 = 1.
 */
const dayMs = 86_400_000;

/** Both days and those between them. */
const countDays = (start: string, end: string) => (Date.parse(end) - Date.parse(start)) / dayMs + 1;

/** Breaks between the dates, and not inside one. */
const formatPeriod = (start: string, end: string) => (
  <>
    <span className="whitespace-nowrap">{formatDate(start)}</span> –{" "}
    <span className="whitespace-nowrap">{formatDate(end)}</span>{" "}
    <span className="whitespace-nowrap">({countOf(countDays(start, end), "jour")})</span>
  </>
);

/**
 * These columns need nothing from a render and are built once. The column with the button depends
 * on rights and state, so the page adds it after them.
 */
const columns: FtTableColumn<RhLeave>[] = [
  { key: "employee", header: "Employé", render: ({ employeeName }) => breakable(employeeName) },
  {
    key: "requested",
    header: "Période demandée",
    render: ({ startsOn, endsOn }) => formatPeriod(startsOn, endsOn),
  },
  {
    key: "status",
    header: "État",
    label: "",
    render: ({ status }) => <StatusWord words={rhLeaveStatusLabels} value={status} />,
  },
  {
    key: "recorded",
    header: "Période enregistrée",
    // A period needs both ends: if either recorded date is missing, the dash is shown and
    // countDays is not called.
    render: ({ recordedStartsOn, recordedEndsOn }) =>
      recordedStartsOn && recordedEndsOn ? formatPeriod(recordedStartsOn, recordedEndsOn) : "—",
  },
  {
    key: "reason",
    header: "Motif / décision",
    label: "",
    isWide: true,
    // The line break between reason and note is visible thanks to whitespace-pre-line. With an
    // empty note, trim removes the break that would otherwise end the text.
    render: ({ reason, decisionNote }) => (
      <span className="whitespace-pre-line">{`${reason}\n${decisionNote}`.trim()}</span>
    ),
  },
];

const RhLeavePage = () => {
  const may = useMay();
  const readsAll = may("rh.leave.read");
  // Key and fetcher must switch together, so that the member's own requests and the full list are
  // not taken for one another.
  const leaves = useRhData(readsAll ? "leaves" : "my-leaves", readsAll ? rhApi.leaves : rhApi.myLeaves);

  const [isRequesting, setRequesting] = useState(false);
  /** The last one is shown. What was typed for the others comes back with them. */
  const [examinedIds, setExaminedIds] = useState<number[]>([]);
  // Used for both the button and the panels, so a request that has been decided loses the two
  // together once the reloaded list shows its new status.
  const isOpen = ({ status }: RhLeave) => status === "requested" && may("rh.leave.manage");
  // Ids without an open request in the loaded rows are dropped, since flatMap flattens the empty
  // array to nothing. The order of the ids is kept: with [4, 9, 7] and 7 already decided, 4 and 9
  // remain and 9 is the one shown. Before the data arrives the result is empty.
  const examined = examinedIds.flatMap((id) => leaves.data?.find((leave) => leave.id === id && isOpen(leave)) ?? []);

  const examineColumn: FtTableColumn<RhLeave> = {
    key: "action",
    header: "",
    // Takes the id out before adding it at the end, so examining 4 again turns [4, 9, 7] into [9,
    // 7, 4]. Without the filter the id would appear twice and give two panels the same React key.
    render: (leave) =>
      isOpen(leave) && (
        <Button
          look="quiet"
          onClick={() => setExaminedIds((ids) => [...ids.filter((id) => id !== leave.id), leave.id])}
        >
          Examiner
        </Button>
      ),
  };
  const requestButton = may("rh.leave.request") && (
    <Button look="main" icon={Plus} onClick={() => setRequesting(true)}>
      <ShortLabel>Demander un congé</ShortLabel>
    </Button>
  );
  // Hidden panels stay mounted inside Activity, which keeps their state while their effects are
  // stopped. The comparison with the last item works by identity because both sides come from the
  // same examined array.
  return (
    <PageHeader
      titre="Congés et absences"
      infos={
        readsAll
          ? "Examinez les demandes de congé et suivez les absences approuvées."
          : "Vos demandes de congé et leurs réponses."
      }
      action={requestButton}
    >
      <div className="flex flex-col gap-4">
        <QueryView
          query={leaves}
          loading="Chargement des congés"
          errorTitle="Chargement impossible"
          empty={
            <EmptyState
              icon={CalendarOff}
              titre="Aucune demande"
              text="Les demandes de congé et leurs décisions apparaîtront ici."
            />
          }
        >
          {(rows) => <FtTable rows={rows} columns={[...columns, examineColumn]} getRowKey={({ id }) => id} />}
        </QueryView>
        {examined.map((leave) => (
          <Activity key={leave.id} mode={leave === examined.at(-1) ? "visible" : "hidden"}>
            <LeaveDecision leave={leave} />
          </Activity>
        ))}
      </div>
      {isRequesting && <LeaveRequestModal onClose={() => setRequesting(false)} />}
    </PageHeader>
  );
};

export default RhLeavePage;
