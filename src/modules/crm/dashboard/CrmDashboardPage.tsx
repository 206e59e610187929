import { Handshake } from "lucide-react";
import { crmPartnerStatusWords } from "@/business/partenaires/records/partnerLabels";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { countOf } from "@/core/values/countOf";
import { toneOf, wordOf } from "@/core/values/words";
import type { ChartFormatter } from "@/ui/dashboard/chartTypes";
import { DashboardSkeleton } from "@/ui/dashboard/DashboardSkeleton";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable } from "@/ui/table/FtTable";
import { crmApi } from "../crmApi";
import { crmStageLabels, isClosedStage } from "../records/opportunity";
import type { CrmDashboard } from "../records/report";

const currencyMismatch = new Error("La devise du CRM diffère de celle de l’espace.");

const CrmDashboardPage = () => {
  const currency = useAccountingCurrency();
  const query = useEspaceQuery(["crm", "dashboard"], crmApi.dashboard);
  const money = (value: number) => formatAccountingAmount(value, currency);

  return (
    <PageHeader titre="Pilotage commercial" infos="Suivez les affaires, les prévisions et les priorités de l’équipe.">
      <QueryView
        query={query}
        loading="Chargement du tableau de bord"
        skeleton={<DashboardSkeleton />}
        errorTitle="Chargement du tableau de bord impossible"
      >
        {(dashboard) =>
          dashboard.currency === currency ? (
            <div className="flex flex-col gap-4">
              <KeyFigures {...dashboard} money={money} />
              <Charts {...dashboard} money={money} />
              <Team {...dashboard} money={money} />
            </div>
          ) : (
            <ErrorPage mode="banner" title="Devise incohérente" error={currencyMismatch} />
          )
        }
      </QueryView>
    </PageHeader>
  );
};

type SectionProps = CrmDashboard & { money: ChartFormatter };

const describeWinRate = (won: number, closed: number) =>
  closed === 0
    ? "aucune affaire conclue"
    : `${Math.round((won * 100) / closed)} % de réussite sur ${formatNumber(closed)} ${closed > 1 ? "affaires conclues" : "affaire conclue"}`;

const KeyFigures = ({
  total,
  prospects,
  clients,
  amount,
  weightedAmount,
  wonAmount,
  won,
  lost,
  money,
}: SectionProps) => (
  <OperationalMetrics
    metrics={[
      {
        label: "Contacts actifs",
        value: formatNumber(total),
        detail: `${countOf(prospects, "prospect")} · ${countOf(clients, "client")}`,
      },
      {
        label: "Pipeline ouvert",
        value: money(amount),
        detail: "affaires à qualifier, propositions et négociations",
      },
      {
        label: "Prévision pondérée",
        value: money(weightedAmount),
        detail: "montants ouverts × probabilités",
      },
      { label: "Affaires gagnées", value: money(wonAmount), detail: describeWinRate(won, won + lost) },
    ]}
  />
);

const Charts = ({ stages, total, clients, prospects, monthlyAcquisition, statuses, money }: SectionProps) => (
  <OperationalDashboardGrid>
    <OperationalChartPanel
      title="Pipeline par étape"
      description="Montants de toutes les affaires actives, y compris leurs résultats."
    >
      <OperationalBarChart
        horizontal
        name="Montant"
        points={stages.map(({ stage, amount }) => ({
          label: crmStageLabels[stage],
          value: amount,
          tone: stage === "won" ? "good" : isClosedStage(stage) ? "neutral" : "info",
        }))}
        formatter={money}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Composition du portefeuille" description="Contacts actifs suivis par le CRM.">
      <OperationalDonutChart
        points={[
          { label: "Clients", value: clients },
          { label: "Prospects", value: prospects },
          { label: "Autres partenaires", value: total - clients - prospects },
        ]}
        formatter={formatNumber}
      />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Acquisition mensuelle"
      description="Tous les contacts créés sur les douze derniers mois."
    >
      <OperationalAreaChart
        categories={monthlyAcquisition.map(({ month }) => month)}
        series={[{ name: "Nouveaux contacts", data: monthlyAcquisition.map((month) => month.total) }]}
        formatter={formatNumber}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Qualification des relations" description="Répartition de tous les contacts actifs.">
      <OperationalBarChart
        horizontal
        name="Contacts"
        points={statuses.map(({ status, total }) => ({
          label: wordOf(crmPartnerStatusWords, status),
          value: total,
          tone: toneOf(crmPartnerStatusWords, status),
        }))}
        formatter={formatNumber}
      />
    </OperationalChartPanel>
  </OperationalDashboardGrid>
);

const Team = ({ team, money }: SectionProps) => (
  <section className="mt-2 flex flex-col gap-3">
    <SectionHeader titre="Suivi de l’équipe" infos="Résultats cumulés des affaires actives de l’espace" />
    {team.length === 0 ? (
      <div className="card">
        <EmptyState
          icon={Handshake}
          titre="Aucune affaire"
          text="Les performances apparaîtront après la création des premières opportunités."
        />
      </div>
    ) : (
      <FtTable
        rows={team}
        getRowKey={({ assigneA }) => assigneA ?? "unassigned"}
        columns={[
          { key: "name", header: "Responsable", render: ({ name }) => name ?? "Non affecté" },
          { key: "open", header: "Affaires ouvertes", isNumber: true, render: ({ open }) => formatNumber(open) },
          { key: "amount", header: "Pipeline", isNumber: true, render: ({ amount }) => money(amount) },
          { key: "won", header: "Gagné", isNumber: true, render: ({ wonAmount }) => money(wonAmount) },
        ]}
      />
    )}
  </section>
);

export default CrmDashboardPage;
