/*
 * Draws the dashboard of the assets from a single query. The reply is checked as it arrives, then
 * `DashboardView` hands it to the sections, which pick the parts they need and keep no state of
 * their own. The page makes one `amount` function and passes it down, so that figures, charts and
 * alerts format money in the same currency. Labels and tones come from the dashboard rules.
 */
import { Activity, type LucideIcon, TriangleAlert } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { countOf } from "@/core/values/countOf";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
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
import { assetsApi } from "../assetsApi";
import { formatAssetDate } from "../formatAssetDate";
import type { AlertedAsset, AssetsDashboard } from "../records/dashboard";
import { AssetStatusBadge } from "../widgets/AssetStatusBadge";
import { assetDashboardLabel, assetDashboardTone, checkAssetsDashboard } from "./dashboardRules";

const AssetsDashboardPage = () => {
  const currency = useAccountingCurrency();
  // The currency is part of the key, so a reply checked against one currency isn't taken for
  // another's. The check throws inside the query function: a reply in the wrong currency, or
  // without one of its lists, becomes an error of the query and never reaches the sections.
  const query = useEspaceQuery(["assets", "dashboard", currency], async () =>
    checkAssetsDashboard(await assetsApi.dashboard(), currency),
  );
  // Only null gives the dash. Zero is a real amount and is formatted like the others.
  const amount = (value: number | null) => (value === null ? "—" : formatAccountingAmount(value, currency));

  return (
    <PageHeader titre="Suivi des biens" infos="Suivez la valeur, l’état et les alertes de votre parc d’équipements.">
      <DashboardView name="Assets" query={query}>
        {(dashboard) => (
          <>
            <KeyFigures {...dashboard} amount={amount} />
            <OperationalDashboardGrid>
              <Charts {...dashboard} amount={amount} />
              <Alerts {...dashboard} amount={amount} />
            </OperationalDashboardGrid>
          </>
        )}
      </DashboardView>
    </PageHeader>
  );
};

/**
 * Each section receives the whole reply, spread into props, along with the page's formatter. A new
 * part of the reply is therefore available to a section without any change to the page.
 */
type SectionProps = AssetsDashboard & { amount: (value: number | null) => string };

/**
 * Rounds to a whole number for display: 72.6 gives "73 / 100".
 */
const score = (value: number) => `${Math.round(value)} / 100`;

/**
 * Turns the totals into four figures, each with a line of detail. The last one is marked as an
 * alarm from the first critical asset on; expired warranties appear in its detail but don't raise
 * the alarm by themselves.
 */
const KeyFigures = ({ totals, amount }: SectionProps) => (
  <OperationalMetrics
    metrics={[
      {
        label: "Parc suivi",
        value: count(totals.total),
        detail: `${countOf(totals.available, "disponible")}, ${countOf(totals.assigned, "affecté")}`,
      },
      {
        label: "Valeur actuelle",
        value: amount(totals.portfolioValue),
        detail: `TCO ${amount(totals.tco)}`,
      },
      {
        label: "Santé moyenne",
        value: score(totals.averageHealthScore),
        detail: countOf(totals.upcomingMaintenances, "maintenance proche", "maintenances proches"),
      },
      {
        label: "Risques ouverts",
        value: count(totals.critical),
        detail: countOf(totals.expiredWarranties, "garantie expirée", "garanties expirées"),
        isAlarm: totals.critical > 0,
      },
    ]}
  />
);

/**
 * Shared by the two distributions: `{ label: "in_service", count: 3 }` becomes `{ label: "In
 * service", value: 3 }`. A label without any word makes `assetDashboardLabel` throw, here while
 * the charts render.
 */
const toPoints = (distribution: AssetsDashboard["typeDistribution"]) =>
  distribution.map((share) => ({ label: assetDashboardLabel(share.label), value: share.count }));

/**
 * The tones are looked up after `toPoints`, with the finished caption, because
 * `assetDashboardTone` finds a status by its displayed word and not by its key. A caption that
 * matches no known word gets an undefined tone. The monthly costs are split into two arrays,
 * periods and totals, which must stay in the same order, as a total belongs to the period at its
 * index.
 */
const Charts = ({ totals, statusDistribution, typeDistribution, monthlyCosts, amount }: SectionProps) => (
  <>
    <OperationalChartPanel
      wide
      title="Position financière du parc"
      description="Valeur actuelle, coût total et charges de l’exercice"
    >
      <OperationalBarChart
        name="Montant"
        points={[
          { label: "Valeur actuelle", value: totals.portfolioValue },
          { label: "TCO", value: totals.tco },
          { label: "Amortissement YTD", value: totals.depreciationYtd },
          { label: "Maintenance", value: totals.maintenanceCosts },
        ]}
        formatter={amount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Répartition par statut" description="État opérationnel des équipements suivis">
      <OperationalDonutChart
        points={toPoints(statusDistribution).map((point) => ({ ...point, tone: assetDashboardTone(point.label) }))}
        formatter={count}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Répartition par type" description="Volume d’équipements par famille">
      <OperationalBarChart horizontal name="Assets" points={toPoints(typeDistribution)} formatter={count} />
    </OperationalChartPanel>
    <OperationalChartPanel wide title="Coûts mensuels" description="Dépenses de réparation sur les six derniers mois">
      <OperationalAreaChart
        categories={monthlyCosts.map(({ period }) => period)}
        series={[{ name: "Coûts", data: monthlyCosts.map(({ total }) => total) }]}
        formatter={amount}
      />
    </OperationalChartPanel>
  </>
);

/**
 * Both panels use the same list and differ in the icon, the empty text and the last line of a row:
 * health and value for the assets at risk, the date of the last update for the others.
 */
const Alerts = ({ riskAlerts, alerts, amount }: SectionProps) => (
  <>
    <OperationalChartPanel title="Assets à risque" description="Santé faible ou état critique">
      <AlertList
        icon={Activity}
        assets={riskAlerts}
        describe={({ healthScore, currentValue }) => `Santé ${score(healthScore)} · ${amount(currentValue)}`}
        empty={{ titre: "Aucun asset à risque", text: "Les équipements critiques apparaîtront ici." }}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Alertes opérationnelles" description="Pannes ouvertes et maintenances à venir">
      <AlertList
        icon={TriangleAlert}
        assets={alerts}
        describe={({ updatedAt }) => `Mis à jour le ${formatAssetDate(updatedAt)}`}
        empty={{ titre: "Aucune alerte", text: "Les pannes et maintenances ouvertes apparaîtront ici." }}
      />
    </OperationalChartPanel>
  </>
);

/**
 * Generic over the row so that `describe` can read fields that only one of the two lists has,
 * without the list itself knowing them.
 */
type AlertListProps<Row> = {
  icon: LucideIcon;
  assets: Row[];
  describe: (asset: Row) => string;
  empty: { titre: string; text: string };
};

/**
 * Reads only the common fields of an alerted asset and leaves the last line to `describe`. An
 * empty array shows the empty state in place of the list. The id is the React key, so an asset may
 * stand only once in a list.
 */
const AlertList = <Row extends AlertedAsset>({ icon: Icon, assets, describe, empty }: AlertListProps<Row>) =>
  assets.length === 0 ? (
    <EmptyState icon={Icon} {...empty} />
  ) : (
    <ul className="-my-2 divide-y divide-line">
      {assets.map((asset) => (
        <li key={asset.id} className="flex gap-3 py-2.5">
          <Icon size={18} strokeWidth={1.75} className="mt-0.5 shrink-0 text-warning" aria-hidden />
          <div className="wrap-anywhere min-w-0 flex-1">
            <div className="flex items-start justify-between gap-2">
              <p className="font-semibold">{asset.name}</p>
              <AssetStatusBadge status={asset.status} />
            </div>
            <p className="text-muted text-sm">{`${asset.code} · ${asset.typeName}`}</p>
            <p className="text-muted text-sm tabular-nums">{describe(asset)}</p>
          </div>
        </li>
      ))}
    </ul>
  );

export default AssetsDashboardPage;
