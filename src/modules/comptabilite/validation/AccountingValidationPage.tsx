import { CheckCheck } from "lucide-react";
import { useState } from "react";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatDate } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { EntryLink, entryTitle } from "../ecritures/entryColumns";
import { formatFigure } from "../frame/formatFigure";
import type { ValidationRequest } from "../records/validation";
import { useValidationRequests } from "../useAccountingResources";
import { type Decision, DecisionModal } from "./DecisionModal";

const AccountingValidationPage = () => {
  const requests = useValidationRequests();
  const [decision, setDecision] = useState<Decision | null>(null);

  return (
    <PageHeader titre="Validation" infos="Approuvez ou rejetez les écritures soumises avant leur comptabilisation.">
      <QueryView query={requests} loading="Chargement des demandes de validation">
        {(rows) => (
          <div className="flex flex-col gap-4">
            <WaitingRequests requests={rows.filter(({ status }) => status === "pending")} onDecide={setDecision} />
            <DecidedRequests requests={rows.filter(({ status }) => status !== "pending")} />
          </div>
        )}
      </QueryView>
      {decision && <DecisionModal {...decision} onClose={() => setDecision(null)} />}
    </PageHeader>
  );
};

export default AccountingValidationPage;

type WaitingRequestsProps = { requests: ValidationRequest[]; onDecide: (decision: Decision) => void };

const WaitingRequests = ({ requests, onDecide }: WaitingRequestsProps) => {
  const mayDecide = useAccessControl().canAccessPermission("comptabilite.update");
  if (requests.length === 0) {
    return (
      <EmptyState
        icon={CheckCheck}
        titre="Aucune écriture à valider"
        text="Les écritures soumises attendent ici votre décision."
      />
    );
  }
  return (
    <CardAccueilGrid>
      {requests.map((request) => (
        <CardAccueil
          key={request.requestId}
          eyebrow={entryTitle(request.entry)}
          title={request.entry.description}
          href={`/espace/comptabilite/entries/${request.entry.entryId}`}
          statusNode={<StatusBadge tone="warning">À valider</StatusBadge>}
          fields={[
            { label: "Montant", value: formatFigure(request.entry.totalDebit) },
            { label: "Date comptable", value: formatDate(request.entry.accountingDate) },
            { label: "Soumise par", value: `${request.requestedBy}, le ${formatDate(request.requestedAt)}` },
          ]}
          {...(mayDecide && {
            primaryAction: { label: "Approuver", onClick: () => onDecide({ request, isApproval: true }) },
            secondaryAction: {
              label: <span className="text-danger">Rejeter</span>,
              onClick: () => onDecide({ request, isApproval: false }),
            },
          })}
        />
      ))}
    </CardAccueilGrid>
  );
};

const columns: FtTableColumn<ValidationRequest>[] = [
  {
    key: "entry",
    header: "Écriture",
    render: ({ entry }) => <EntryLink entryId={entry.entryId}>{entryTitle(entry)}</EntryLink>,
  },
  { key: "description", header: "Description", label: "", isWide: true, render: ({ entry }) => entry.description },
  { key: "amount", header: "Montant", isNumber: true, render: ({ entry }) => formatFigure(entry.totalDebit) },
  {
    key: "decision",
    header: "Décision",
    label: "",
    render: ({ status }) =>
      status === "approved" ? (
        <StatusBadge tone="good">Approuvée</StatusBadge>
      ) : (
        <StatusBadge tone="bad">Rejetée</StatusBadge>
      ),
  },
  { key: "by", header: "Par", render: ({ decidedBy, decidedAt }) => `${decidedBy}, le ${formatDate(decidedAt)}` },
  { key: "message", header: "Message", fullWidth: true, render: ({ message }) => message },
];

const DecidedRequests = ({ requests }: { requests: ValidationRequest[] }) =>
  requests.length > 0 && (
    <SectionHeader titre="Décisions prises" infos="Une écriture approuvée se comptabilise depuis sa fiche.">
      <FtTable rows={requests} columns={columns} getRowKey={({ requestId }) => requestId} />
    </SectionHeader>
  );
