import { PackageOpen, TriangleAlert } from "lucide-react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { countOf } from "@/core/values/countOf";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDashboardCount as count } from "@/ui/format";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useIncrementalRows } from "@/ui/table/useIncrementalRows";
import { inventaireApi } from "../inventaireApi";
import type { InventoryDashboard } from "../records/stock";
import { assertInventoryDashboard } from "./assertInventoryDashboard";
import { StockCharts } from "./StockCharts";

const InventaireDashboardPage = () => {
  const currency = useAccountingCurrency();
  const query = useEspaceQuery(["inventaire", "dashboard", currency], async () =>
    assertInventoryDashboard(await inventaireApi.dashboard(), currency),
  );

  return (
    <PageHeader
      titre="Tableau de bord Inventaire"
      infos="Suivez les niveaux de stock, les alertes et la valorisation des produits."
    >
      <DashboardView name="Inventaire" query={query}>
        {(dashboard) => (
          <>
            <StockMetrics {...dashboard} />
            <StockCharts {...dashboard} />
            <Restocking {...dashboard} />
          </>
        )}
      </DashboardView>
    </PageHeader>
  );
};

const StockMetrics = (dashboard: InventoryDashboard) => (
  <OperationalMetrics
    metrics={[
      {
        label: "Valorisation",
        value: formatAccountingAmount(dashboard.valuation, dashboard.currency),
        detail: countOf(dashboard.products, "référence"),
      },
      {
        label: "Stock disponible",
        value: count(dashboard.availableStock),
        detail: countOf(dashboard.stock, "unité physique", "unités physiques"),
      },
      { label: "Stock réservé", value: count(dashboard.reservedStock), detail: "unités engagées" },
      {
        label: "Alertes stock",
        value: count(dashboard.lowStock),
        detail: countOf(dashboard.outOfStock, "rupture"),
        isAlarm: dashboard.lowStock > 0,
      },
    ]}
  />
);

const Restocking = ({ recentMoves, alerts }: InventoryDashboard) => (
  <SectionHeader
    mode="card"
    titre="Réapprovisionnement"
    infos={`${countOf(recentMoves, "mouvement")} sur les sept derniers jours`}
  >
    {alerts.length === 0 ? (
      <EmptyState
        icon={PackageOpen}
        titre="Aucun réapprovisionnement urgent"
        text="Les références sous leur seuil apparaîtront ici."
      />
    ) : (
      <AlertList alerts={alerts} />
    )}
  </SectionHeader>
);

/** There is one for each product that is short, which can be thousands. */
const AlertList = ({ alerts }: Pick<InventoryDashboard, "alerts">) => {
  const { renderedRows, sentinel } = useIncrementalRows(alerts);
  return (
    <>
      <ul>
        {renderedRows.map(({ produitId, name, sku, quantity, minStock }) => (
          <li key={produitId} className="flex items-center gap-3 border-line border-t py-2.5 last:pb-0">
            <TriangleAlert
              size={20}
              strokeWidth={1.75}
              aria-hidden
              className={`shrink-0 ${quantity > 0 ? "text-warning" : "text-danger"}`}
            />
            <div className="wrap-anywhere flex min-w-0 flex-1 flex-wrap items-baseline gap-x-3">
              <strong className="font-semibold max-sm:basis-full">{name}</strong>
              <span className="grow text-muted text-sm">{sku}</span>
              <span className="text-sm tabular-nums">
                Stock {count(quantity)} · seuil {count(minStock)}
              </span>
            </div>
          </li>
        ))}
      </ul>
      {sentinel}
    </>
  );
};

export default InventaireDashboardPage;
