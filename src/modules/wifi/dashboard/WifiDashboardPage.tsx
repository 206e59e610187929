import { Ticket } from "lucide-react";
import type { ReactNode } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { countOf } from "@/core/values/countOf";
import type { ChartFormatter } from "@/ui/dashboard/chartTypes";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { type OperationalMetric, OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDashboardCount as count, formatBytes } from "@/ui/format";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import { useWifiClientTelemetry } from "../live/useWifiClientTelemetry";
import { useWifiEvent } from "../live/useWifiEvent";
import type { WifiDashboard, WifiTrendPoint } from "../records/dashboard";
import { useWifiDashboard } from "../wifiQueries";
import { checkWifiDashboard, formatAverageSession, formatTrendDay, withPresenceChange } from "./dashboardRules";

/** `checklist` stands above the figures on the module’s own page, and not among the workspace’s dashboards. */
const WifiDashboardPage = ({ checklist }: { checklist?: ReactNode }) => {
  const currency = useAccountingCurrency();
  const query = useWifiDashboard();
  useWifiEvent("wifi:devicePresence", (change) => {
    // An answer on its way may count this change or not: only a new one tells.
    if (query.isFetching) void query.refetch();
    else query.replace((dashboard) => dashboard && withPresenceChange(dashboard, change));
  });
  if (query.data) checkWifiDashboard(query.data, currency);
  const money = (value: number) => formatAccountingAmount(value, currency);

  return (
    <PageHeader
      titre="Tableau de bord Wi‑Fi"
      infos="Suivez l’activité des sites, des accès, des sessions et des ventes."
    >
      <div className="flex flex-col gap-4">
        {checklist}
        <DashboardView name="Wi-Fi" query={query}>
          {(dashboard) => (
            <>
              <KeyFigures {...dashboard} money={money} />
              <Charts {...dashboard} money={money} />
              <TopPlans {...dashboard} money={money} />
            </>
          )}
        </DashboardView>
      </div>
    </PageHeader>
  );
};

type SectionProps = WifiDashboard & { money: ChartFormatter };

const LiveClientCount = () => count(useWifiClientTelemetry({ siteId: null }).clients.length);

const serviceMetric = (label: string, incidents: number, hasRouter: boolean): OperationalMetric =>
  hasRouter
    ? {
        label,
        value: incidents > 0 ? "Dégradé" : "Opérationnel",
        detail: countOf(incidents, "incident actif", "incidents actifs"),
        isAlarm: incidents > 0,
      }
    : { label, value: "Aucun routeur", detail: "À installer depuis un site" };

const KeyFigures = ({ money, offlineDevices, unknownDevices, activeAlerts, ...figures }: SectionProps) => {
  const hasRouter = figures.onlineDevices + offlineDevices + unknownDevices > 0;
  return (
    <OperationalMetrics
      metrics={[
        {
          label: "CA du jour",
          value: money(figures.todayRevenue),
          detail: `${countOf(figures.soldVouchers, "ticket vendu", "tickets vendus")} au total`,
        },
        {
          label: "Sessions actives",
          value: <LiveClientCount />,
          detail: `${formatAverageSession(figures.averageSessionSeconds)} en moyenne`,
        },
        {
          label: "Équipements en ligne",
          value: count(figures.onlineDevices),
          detail: `${count(offlineDevices)} hors ligne · ${countOf(unknownDevices, "inconnu")}`,
        },
        {
          label: "Alertes actives",
          value: count(activeAlerts),
          detail: `${countOf(figures.routersNeedingAttention, "routeur")} à examiner`,
          isAlarm: activeAlerts > 0,
        },
        serviceMetric("Hotspot", figures.hotspotIncidents, hasRouter),
        serviceMetric("Accès Internet", figures.internetIncidents, hasRouter),
        {
          label: "Consommation du jour",
          value: formatBytes(figures.todayConsumptionBytes, 1000),
          detail: "Trafic des sessions observées",
        },
      ]}
    />
  );
};

const Charts = ({ money, topPlans, ...figures }: SectionProps) => (
  <OperationalDashboardGrid>
    <OperationalChartPanel title="État des équipements" description="Répartition des équipements supervisés.">
      <OperationalDonutChart
        points={[
          { label: "En ligne", value: figures.onlineDevices, tone: "good" },
          { label: "Hors ligne", value: figures.offlineDevices, tone: "bad" },
          { label: "Inconnu", value: figures.unknownDevices, tone: "warning" },
        ]}
        formatter={count}
      />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Stock de tickets"
      description={`${count(figures.ppskVouchers)} QR Wi‑Fi direct · ${count(figures.hotspotVouchers)} QR portail parmi les tickets provisionnés.`}
    >
      <OperationalBarChart
        horizontal
        name="Tickets"
        points={[
          { label: "Disponibles", value: figures.availableVouchers },
          { label: "Vendus", value: figures.soldVouchers },
        ]}
        formatter={count}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Ventes sur 30 jours" description="Chiffre d’affaires quotidien confirmé.">
      <Trend name="Ventes" days={figures.salesTrend} formatter={money} />
    </OperationalChartPanel>
    <OperationalChartPanel title="Sessions sur 30 jours" description="Nombre de nouvelles sessions quotidiennes.">
      <Trend name="Sessions" days={figures.sessionsTrend} formatter={count} />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Heures de pointe"
      description="Créneaux les plus sollicités sur les trente derniers jours."
    >
      <OperationalBarChart horizontal name="Sessions" points={figures.peakHours} formatter={count} />
    </OperationalChartPanel>
    <OperationalChartPanel title="Revenu par plan" description="Plans classés selon leur chiffre d’affaires confirmé.">
      <OperationalBarChart
        horizontal
        name="Revenu"
        points={topPlans.map(({ name, revenue }) => ({ label: name, value: revenue }))}
        formatter={money}
      />
    </OperationalChartPanel>
  </OperationalDashboardGrid>
);

const Trend = ({ name, days, formatter }: { name: string; days: WifiTrendPoint[]; formatter: ChartFormatter }) => (
  <OperationalAreaChart
    categories={days.map(({ label }) => formatTrendDay(label))}
    series={[{ name, data: days.map(({ value }) => value) }]}
    formatter={formatter}
  />
);

const TopPlans = ({ topPlans, money }: SectionProps) => (
  <SectionHeader titre="Principaux plans" infos="Ventes et revenus confirmés par offre">
    {topPlans.length === 0 ? (
      <div className="card">
        <EmptyState
          icon={Ticket}
          titre="Aucune vente confirmée"
          text="Les performances des plans apparaîtront ici dès qu’un accès Wi‑Fi aura été vendu et confirmé."
        />
      </div>
    ) : (
      <FtTable
        rows={topPlans}
        getRowKey={({ planId }) => planId}
        columns={[
          { key: "name", header: "Plan", render: ({ name }) => name },
          { key: "sales", header: "Ventes", isNumber: true, render: ({ sales }) => count(sales) },
          { key: "revenue", header: "Revenu", isNumber: true, render: ({ revenue }) => money(revenue) },
        ]}
      />
    )}
  </SectionHeader>
);

export default WifiDashboardPage;
