import { Clock, ShoppingCart } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { countOf } from "@/core/values/countOf";
import { wordOf } from "@/core/values/words";
import type { ChartFormatter } from "@/ui/dashboard/chartTypes";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDashboardCount as count } from "@/ui/format";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { DocumentShortList } from "../../commercial/dashboard/DocumentShortList";
import { MonthlyActivityPanel } from "../../commercial/dashboard/MonthlyActivityPanel";
import { commercialStatusWords } from "../../commercial/records/workflow";
import {
  countSalesByStatus,
  describeSale,
  groupSalesByMonth,
  isActiveSale,
  loadVenteDashboard,
  type SalesDashboard,
} from "./salesDashboard";

const VenteDashboardPage = () => {
  const currency = useAccountingCurrency();
  const query = useEspaceQuery(["ventes", "dashboard", currency], () => loadVenteDashboard(currency));
  const amount = (value: number) => formatAccountingAmount(value, currency);

  return (
    <PageHeader titre="Suivi des ventes" infos="Suivez les ventes, les opportunités et les dossiers à traiter.">
      <DashboardView name="Ventes" query={query}>
        {(dashboard) => (
          <>
            <SalesMetrics {...dashboard} amount={amount} />
            <SalesCharts {...dashboard} amount={amount} />
            <SalesLists {...dashboard} amount={amount} />
          </>
        )}
      </DashboardView>
    </PageHeader>
  );
};

type SectionProps = SalesDashboard & { amount: ChartFormatter };

const SalesMetrics = ({ summary, documents, amount }: SectionProps) => {
  const invoiced = documents.filter(({ status }) => status === "invoiced").length;
  const active = documents.filter(isActiveSale).length;
  return (
    <OperationalMetrics
      metrics={[
        {
          label: "Portefeuille",
          value: amount(summary.total),
          detail: `${countOf(summary.documents, "document")} : devis et commandes, comme ils ont été passés`,
        },
        {
          label: "Commandes",
          value: count(summary.orders),
          detail: "documents confirmés ou en traitement",
        },
        { label: "Facturées", value: count(invoiced), detail: "commandes converties" },
        {
          label: "À suivre",
          value: count(active),
          detail: "documents encore actifs",
        },
      ]}
    />
  );
};

const SalesCharts = ({ summary, documents, amount }: SectionProps) => (
  <OperationalDashboardGrid>
    <OperationalChartPanel title="Répartition commerciale" description="Volume des devis et commandes enregistrés.">
      <OperationalDonutChart
        points={[
          { label: "Devis", value: summary.quotes },
          { label: "Commandes", value: summary.orders },
        ]}
        formatter={count}
      />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Étapes du cycle de vente"
      description="Documents actuellement présents dans chaque statut."
    >
      <OperationalBarChart horizontal name="Documents" points={countSalesByStatus(documents)} formatter={count} />
    </OperationalChartPanel>
    <MonthlyActivityPanel
      description="Montants des devis et commandes regroupés par mois."
      months={groupSalesByMonth(documents)}
      series={[
        { name: "Devis", amountOf: ({ quotes }) => quotes },
        { name: "Commandes", amountOf: ({ orders }) => orders },
      ]}
      formatter={amount}
    />
  </OperationalDashboardGrid>
);

const allSales = { label: "Voir toutes les ventes", href: "/espace/ventes" };

const SalesLists = ({ documents, amount }: SectionProps) => (
  <div className="flex flex-wrap gap-4">
    <DocumentShortList
      titre="Dernières ventes"
      infos="Devis et commandes récemment enregistrés"
      icon={ShoppingCart}
      documents={documents}
      describe={(sale) => ({
        ...describeSale(sale),
        detail: `${amount(sale.total)} · ${wordOf(commercialStatusWords.ventes, sale.status)}`,
      })}
      empty={<EmptyState titre="Aucune vente" text="Les devis et commandes apparaîtront ici." />}
      all={allSales}
    />
    <DocumentShortList
      titre="Dossiers à suivre"
      infos="Documents non facturés et non annulés"
      icon={Clock}
      documents={documents.filter(isActiveSale)}
      describe={(sale) => ({
        ...describeSale(sale),
        detail: `${wordOf(commercialStatusWords.ventes, sale.status)} · ${amount(sale.total)}`,
      })}
      empty={
        <EmptyState
          icon={Clock}
          titre="Aucun dossier à suivre"
          text="Les documents commerciaux encore actifs apparaîtront ici."
        />
      }
      all={allSales}
    />
  </div>
);

export default VenteDashboardPage;
