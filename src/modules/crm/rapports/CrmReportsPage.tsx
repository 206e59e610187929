import { Download, Lock } from "lucide-react";
import { useState } from "react";
import * as v from "valibot";
import { saveCsv } from "@/core/shell/saveFile";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { crmApi } from "../crmApi";
import {
  type CrmExportSubject,
  type CrmReport,
  type CrmReportDimension,
  crmExportSubjects,
  crmReportDimensions,
} from "../records/report";
import { buildCrmExportCsv } from "./exportCsv";

const CrmReportsPage = () => {
  const may = useMay();
  return (
    <PageHeader titre="Rapports commerciaux" infos="Analysez les performances et exportez vos données CRM.">
      {may("crm.read") ? (
        <div className="flex flex-col gap-6">
          <GroupedReport />
          <Exports />
        </div>
      ) : (
        <EmptyState
          isAllowed={false}
          icon={Lock}
          titre="Accès refusé"
          text="Le rôle ne permet pas la consultation des rapports."
        />
      )}
    </PageHeader>
  );
};

const dimensionOptions = toOptions({
  stage: "Étape commerciale",
  assignee: "Responsable commercial",
  source: "Origine des contacts",
  status: "Statut des contacts",
} satisfies Record<CrmReportDimension, string>);

const columnsIn = (currency: string): FtTableColumn<CrmReport["rows"][number]>[] => [
  { key: "label", header: "Groupe", render: ({ label }) => label },
  { key: "count", header: "Nombre", isNumber: true, render: ({ count }) => formatNumber(count) },
  {
    key: "amount",
    header: "Montant estimé",
    isNumber: true,
    render: ({ amount }) => formatAccountingAmount(amount, currency),
  },
];

const GroupedReport = () => {
  const currency = useAccountingCurrency();
  const [dimension, setDimension] = useState<CrmReportDimension>("stage");
  const report = useEspaceQuery(["crm", "report", dimension], async () => (await crmApi.report(dimension)).rows);
  return (
    <div className="flex flex-col gap-3 sm:gap-4">
      <div className="sm:max-w-xs">
        <Select
          mode="label"
          label="Regrouper les données par"
          value={dimension}
          options={dimensionOptions}
          onChange={(value) => setDimension(v.parse(v.picklist(crmReportDimensions), value))}
        />
      </div>
      <QueryView
        query={report}
        loading="Chargement du rapport"
        errorTitle="Rapport indisponible"
        empty={<EmptyState titre="Aucune donnée" text="Les données de ce rapport apparaîtront ici." />}
      >
        {/* Keyed by position: two members can have the same name. */}
        {(rows) => <FtTable rows={rows} columns={columnsIn(currency)} getRowKey={(_, index) => index} />}
      </QueryView>
    </div>
  );
};

const subjectLabels: Record<CrmExportSubject, string> = {
  partners: "Contacts",
  opportunities: "Opportunités",
  activities: "Activités",
};

const limitNotice =
  "Export limité aux 5 000 lignes les plus récentes. Les plus anciennes ne figurent pas dans ce fichier.";

const Exports = () => {
  const [isLimited, setLimited] = useState(false);
  const download = useAction(
    async (subject: CrmExportSubject) => {
      setLimited(false);
      const answer = await crmApi.exportData(subject);
      await saveCsv(buildCrmExportCsv(answer), `crm-${subject}.csv`);
      setLimited(answer.limited);
    },
    { failure: "Export impossible.", inlineError: true },
  );

  return (
    <SectionHeader mode="card" titre="Exporter les données" infos="">
      <div className="flex flex-wrap gap-2 max-sm:flex-col">
        {crmExportSubjects.map((subject) => (
          <Button key={subject} icon={Download} disabled={download.isPending} onClick={() => download.run(subject)}>
            {`${subjectLabels[subject]} (CSV)`}
          </Button>
        ))}
      </div>
      {(download.error || isLimited) && (
        <p role="status" className={download.error ? "text-danger" : "text-warning"}>
          {download.error ?? limitNotice}
        </p>
      )}
    </SectionHeader>
  );
};

export default CrmReportsPage;
