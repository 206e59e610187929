import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { formatDashboardCount } from "@/ui/format";
import type { InventoryDashboard } from "../records/stock";

export const StockCharts = ({ categories, currency, ...totals }: InventoryDashboard) => (
  <OperationalDashboardGrid>
    <OperationalChartPanel title="Disponibilité du stock" description="Quantités physiques, réservées et disponibles.">
      <OperationalBarChart
        horizontal
        name="Quantité"
        points={[
          { label: "Physique", value: totals.stock },
          { label: "Réservé", value: totals.reservedStock },
          { label: "Disponible", value: totals.availableStock },
        ]}
        formatter={formatDashboardCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Santé du catalogue"
      description="Références disponibles, sous le seuil et en rupture."
    >
      <OperationalDonutChart
        points={[
          { label: "Disponibles", value: totals.products - totals.lowStock, tone: "good" },
          { label: "Stock faible", value: totals.lowStock - totals.outOfStock, tone: "warning" },
          { label: "Ruptures", value: totals.outOfStock, tone: "bad" },
        ]}
        formatter={formatDashboardCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Références par catégorie"
      description="Nombre de produits dans les principales catégories."
    >
      <OperationalBarChart
        horizontal
        name="Produits"
        points={categories.map(({ label, products }) => ({ label, value: products }))}
        formatter={formatDashboardCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel
      title="Valorisation par catégorie"
      description="Valeur du stock dans les principales catégories."
    >
      <OperationalBarChart
        horizontal
        name="Valorisation"
        points={categories.map(({ label, valuation }) => ({ label, value: valuation }))}
        formatter={(amount) => formatAccountingAmount(amount, currency)}
      />
    </OperationalChartPanel>
  </OperationalDashboardGrid>
);
