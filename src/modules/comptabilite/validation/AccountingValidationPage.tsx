import { CheckCheck } from "lucide-react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate } from "@/ui/format";
import { MenuModal } from "@/ui/menu/MenuModal";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useValidationRequests } from "../accountingQueries";
import { EntryLink, entryColumns } from "../ecritures/entryColumns";
import { entryStatusWords, entryTitle, validationStatusWords } from "../records/entry";
import { canBeTakenBack, type ValidationRequest } from "../records/validation";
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
            <DecidedRequests requests={rows.filter(({ status }) => status !== "pending")} onDecide={setDecision} />
          </div>
        )}
      </QueryView>
      {decision && <DecisionModal {...decision} onClose={() => setDecision(null)} />}
    </PageHeader>
  );
};

export default AccountingValidationPage;

type RequestsProps = { requests: ValidationRequest[]; onDecide: (decision: Decision) => void };

const WaitingRequests = ({ requests, onDecide }: RequestsProps) => {
  const may = useMay();
  const currency = useAccountingCurrency();
  const timeZone = useTimeZone();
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
          statusNode={<StatusWord words={entryStatusWords} value={request.entry.status} />}
          fields={[
            { label: "Montant", value: formatAccountingAmount(request.entry.totalDebit, currency) },
            { label: "Date comptable", value: formatDate(request.entry.accountingDate) },
            {
              label: "Soumise par",
              value: `${request.requestedBy}, le ${formatDate(request.requestedAt, { timeZone })}`,
            },
          ]}
          {...(may("comptabilite.update") && {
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

const columnsIn = (currency: string, timeZone: string): FtTableColumn<ValidationRequest>[] => [
  {
    key: "entry",
    header: "Écriture",
    render: ({ entry }) => <EntryLink entry={entry} />,
  },
  { ...entryColumns.description, render: ({ entry }) => entryColumns.description.render(entry) },
  {
    key: "amount",
    header: "Montant",
    isNumber: true,
    render: ({ entry }) => formatAccountingAmount(entry.totalDebit, currency),
  },
  {
    key: "decision",
    header: "Décision",
    label: "",
    render: ({ status }) => <StatusWord words={validationStatusWords} value={status} />,
  },
  {
    key: "by",
    header: "Par",
    render: ({ decidedBy, decidedAt }) => `${decidedBy}, le ${formatDate(decidedAt, { timeZone })}`,
  },
  { key: "message", header: "Message", fullWidth: true, render: ({ message }) => message },
];

const DecidedRequests = ({ requests, onDecide }: RequestsProps) => {
  const may = useMay();
  const columns = columnsIn(useAccountingCurrency(), useTimeZone());
  const actions: FtTableColumn<ValidationRequest> = {
    key: "actions",
    header: "",
    render: (request) =>
      canBeTakenBack(request) && (
        <MenuModal
          placement="bottom-right"
          ariaLabel={`Actions sur ${entryTitle(request.entry)}`}
          items={[{ label: "Rejeter", danger: true, onClick: () => onDecide({ request, isApproval: false }) }]}
        />
      ),
  };
  if (requests.length === 0) return null;
  return (
    <SectionHeader titre="Décisions prises" infos="Une écriture approuvée se comptabilise depuis sa fiche.">
      <FtTable
        rows={requests}
        columns={may("comptabilite.update") ? [...columns, actions] : columns}
        getRowKey={({ requestId }) => requestId}
      />
    </SectionHeader>
  );
};
