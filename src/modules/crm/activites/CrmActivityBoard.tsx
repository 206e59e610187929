import { Pencil } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { linkLook } from "../contacts/contactLinks";
import { crmApi } from "../crmApi";
import { useCrmMembers } from "../crmQueries";
import {
  type CrmActivity,
  crmActivityStatuses,
  crmActivityStatusLabels,
  crmInteractionTypeLabels,
  isEditableActivity,
  isOverdue,
} from "../records/activity";
import type { CrmPartner } from "../records/contact";
import { CrmActivityModal } from "../suivi/boardModals";
import { CrmCommercialBoard } from "../suivi/CrmCommercialBoard";
import { useBoardFilters } from "../suivi/useBoardFilters";

/** The activities: a page, or with `partner` a section of that contact’s page. */
const CrmActivityBoard = ({ partner }: { partner?: CrmPartner }) => {
  const may = useMay();
  const members = useCrmMembers().data;
  const filters = useBoardFilters("overdue", partner);
  const activityStatus = crmActivityStatuses.find((status) => status === filters.filter("status"));
  const query = { ...filters.query, activityStatus, overdue: filters.priorityFlag };
  const list = useEspaceQuery(["crm", "activities", query], () => crmApi.activities(query), { keepPrevious: true });
  const [dialog, setDialog] = useState<{ activity?: CrmActivity } | null>(null);

  const editButton = (activity: CrmActivity) =>
    may("crm.update") && isEditableActivity(activity) ? (
      <BoutonIcon
        icon={Pencil}
        aria-label="Mettre à jour"
        disabled={!members}
        onClick={() => setDialog({ activity })}
      />
    ) : null;

  return (
    <>
      <CrmCommercialBoard
        mode="activities"
        isEmbedded={Boolean(partner)}
        filters={filters}
        list={list}
        onCreate={may("crm.create") ? () => setDialog({}) : undefined}
      >
        {(rows) =>
          rows.length > 0 && (
            <FtTable
              rows={rows}
              columns={[...columns, { key: "actions", header: "Actions", render: editButton }]}
              getRowKey={({ id }) => id}
            />
          )
        }
      </CrmCommercialBoard>
      {dialog && members && (
        <CrmActivityModal
          activity={dialog.activity}
          partner={partner}
          members={members}
          onFailure={() => list.refetch()}
          onClose={() => setDialog(null)}
        />
      )}
    </>
  );
};

const ActivitySummary = ({ title, interactionType, opportunityTitle, body }: CrmActivity) => (
  <div className="wrap-anywhere font-normal">
    <strong className="font-semibold">{title}</strong>
    <p className="text-muted text-sm">
      {crmInteractionTypeLabels[interactionType]}
      {opportunityTitle && ` · Affaire : ${opportunityTitle}`}
    </p>
    {body && <p className="whitespace-pre-line text-sm">{body}</p>}
  </div>
);

const columns: FtTableColumn<CrmActivity>[] = [
  { key: "title", header: "Activité", isWide: true, render: (activity) => <ActivitySummary {...activity} /> },
  {
    key: "partner",
    header: "Contact",
    label: "",
    render: ({ partnerId, partnerName }) => (
      <WorkspaceLink href={`/espace/crm/${partnerId}`} className={`wrap-anywhere ${linkLook}`}>
        {partnerName}
      </WorkspaceLink>
    ),
  },
  {
    key: "date",
    header: "Date",
    label: "",
    render: (activity) => (
      <>
        <span className="block whitespace-nowrap tabular-nums">
          <EspaceMoment at={activity.interactionDate} />
        </span>
        {isOverdue(activity) && <strong className="font-semibold text-danger">En retard</strong>}
      </>
    ),
  },
  {
    key: "status",
    header: "État",
    label: "",
    render: ({ activityStatus }) => <StatusWord words={crmActivityStatusLabels} value={activityStatus} />,
  },
  { key: "owner", header: "Responsable", label: "", render: ({ assigneeName }) => assigneeName ?? "Non affectée" },
];

export default CrmActivityBoard;
