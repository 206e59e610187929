/*
 * Draws the invoicing dashboard from one query that brings a summary and a list of invoices.
 * `DashboardView` passes the loaded pair to three sections, which receive it spread as props along
 * with a shared amount formatter. The cards, bars and donut read mainly the summary, while the
 * number of open invoices, the monthly chart and the two short lists are worked out from the
 * loaded invoices. A change to one source therefore doesn't show in the figures drawn from the
 * other.
 */
import { FileText, TriangleAlert } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { countOf } from "@/core/values/countOf";
import { useToday } from "@/core/workspace/espaceTime";
import { DueDay } from "@/ui/DueDay";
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
import { documentHref } from "../../commercial/documentHref";
import type { Invoice } from "../../commercial/records/invoice";
import {
  countOtherInvoices,
  dueDayOf,
  groupInvoicesByMonth,
  type InvoicingDashboard,
  listOpenInvoices,
  loadFacturationDashboard,
} from "./invoicingDashboard";

/**
 * The loader rejects a malformed answer, so the sections can read the six figures and the list
 * without checking them again.
 */
const FacturationDashboardPage = () => {
  const currency = useAccountingCurrency();
  // The currency is in the key, so that figures loaded under one are never shown in another.
  const query = useEspaceQuery(["facturation", "dashboard", currency], loadFacturationDashboard);
  // Closes over the accounting currency, so that the sections can format amounts without knowing
  // it.
  const amount = (value: number) => formatAccountingAmount(value, currency);

  return (
    <PageHeader
      titre="Suivi de la facturation"
      infos="Suivez vos factures, les paiements reçus et les sommes restant à encaisser."
    >
      <DashboardView name="Facturation" query={query}>
        {(dashboard) => (
          <>
            <InvoicingMetrics {...dashboard} amount={amount} />
            <InvoicingCharts {...dashboard} amount={amount} />
            <InvoiceLists {...dashboard} amount={amount} />
          </>
        )}
      </DashboardView>
    </PageHeader>
  );
};

/**
 * The formatter has the type the charts expect because the same function serves the cards, the
 * charts and the lists.
 */
type SectionProps = InvoicingDashboard & { amount: ChartFormatter };

/**
 * Three cards show money and the last one a number of invoices, hence the two formatters. The
 * number of open invoices is counted in the loaded list, unlike the other details: remaining
 * amounts of 0, 60 and 25 count as 2. The alarm is set from the first overdue invoice on.
 */
const InvoicingMetrics = ({ summary, invoices, amount }: SectionProps) => (
  <OperationalMetrics
    metrics={[
      {
        label: "Montant facturé",
        value: amount(summary.total),
        detail: countOf(summary.invoices, "facture"),
      },
      {
        label: "Montant encaissé",
        value: amount(summary.paidTotal),
        detail: countOf(summary.paid, "réglée"),
      },
      {
        label: "Reste à encaisser",
        value: amount(summary.unpaidTotal),
        detail: countOf(listOpenInvoices(invoices).length, "ouverte"),
      },
      {
        label: "En retard",
        value: count(summary.overdue),
        detail: "échéances dépassées",
        isAlarm: summary.overdue > 0,
      },
    ]}
  />
);

/**
 * The donut needs parts that add up to the whole, so the third one is what the first two leave: 10
 * invoices with 4 paid and 3 overdue give 4, 3 and 3. `countOtherInvoices` throws when paid and
 * overdue outnumber the invoices, and since it is called here, that error is raised while
 * rendering. In the monthly chart the collected amount is a share of the invoiced one, not an
 * addition to it, as its name says.
 */
const InvoicingCharts = ({ summary, invoices, amount }: SectionProps) => (
  <OperationalDashboardGrid>
    <OperationalChartPanel title="Facturation et encaissement" description="Comparaison des montants consolidés.">
      <OperationalBarChart
        horizontal
        name="Montant"
        points={[
          { label: "Facturé", value: summary.total, tone: "info" },
          { label: "Encaissé", value: summary.paidTotal, tone: "good" },
          { label: "À encaisser", value: summary.unpaidTotal, tone: "info" },
        ]}
        formatter={amount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="État du portefeuille" description="Répartition des factures par situation.">
      <OperationalDonutChart
        points={[
          { label: "Payées", value: summary.paid, tone: "good" },
          { label: "En retard", value: summary.overdue, tone: "bad" },
          { label: "Autres états", value: countOtherInvoices(summary), tone: "neutral" },
        ]}
        formatter={count}
      />
    </OperationalChartPanel>
    <MonthlyActivityPanel
      description="Montants des dernières factures chargées, regroupés par mois de facturation."
      months={groupInvoicesByMonth(invoices)}
      series={[
        { name: "Facturé", tone: "info", amountOf: ({ invoiced }) => invoiced },
        { name: "Dont encaissé", tone: "good", amountOf: ({ collected }) => collected },
      ]}
      formatter={amount}
    />
  </OperationalDashboardGrid>
);

/**
 * Shared by both lists, so that an invoice has the same name and link in each. An invoice without
 * a number is called by its id, such as `Facture #12`.
 */
const describeInvoice = (invoice: Invoice) => ({
  title: invoice.number ?? `Facture #${invoice.id}`,
  client: invoice.partnerName ?? "Client non défini",
  href: documentHref("facturation", invoice),
});

/**
 * One object for both lists, created once and not at each render.
 */
const allInvoices = { label: "Voir toutes les factures", href: "/espace/facturation" };

/**
 * The first list passes the invoices in the order they were loaded; the second keeps those with
 * something left to pay and sorts them by due day. A partly paid invoice can thus stand in both.
 */
const InvoiceLists = ({ invoices, amount }: SectionProps) => {
  // Compared as text with the due day, which works only while both are written as `YYYY-MM-DD`.
  // With today at 2024-03-16, an invoice due on 2024-03-15 is late, and one due on the 16th isn't
  // yet.
  const today = useToday();
  return (
    <div className="flex flex-wrap gap-4">
      <DocumentShortList
        titre="Dernières factures"
        infos="Documents récemment créés ou mis à jour"
        icon={FileText}
        documents={invoices}
        describe={(invoice) => ({ ...describeInvoice(invoice), detail: amount(invoice.total) })}
        empty={<EmptyState titre="Aucune facture" text="Les dernières factures apparaîtront ici." />}
        all={allInvoices}
      />
      <DocumentShortList
        titre="Factures à encaisser"
        infos="Documents avec un montant restant dû"
        icon={TriangleAlert}
        documents={listOpenInvoices(invoices)}
        describe={(invoice) => ({
          ...describeInvoice(invoice),
          isLate: dueDayOf(invoice) < today,
          detail: (
            <>
              Échéance : <DueDay day={dueDayOf(invoice)} /> · Reste : {amount(invoice.remainingAmount)}
            </>
          ),
        })}
        empty={<EmptyState titre="Aucune facture à encaisser" text="Les factures ouvertes apparaîtront ici." />}
        all={allInvoices}
      />
    </div>
  );
};

export default FacturationDashboardPage;
