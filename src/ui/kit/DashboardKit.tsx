import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { MetricCard } from "@/ui/dashboard/MetricCard";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { KitGroup } from "./KitGroup";

const count = (value: number) => value.toLocaleString("fr-FR");
const ariary = (value: number) => formatAccountingAmount(value, "MGA");

const months = ["Janvier", "Février", "Mars", "Avril", "Mai", "Juin", "Juillet", "Août"];
const sales = [1_250_000, 980_000, 1_430_000, 1_610_000, 1_380_000, 1_920_000, 2_150_000, 2_040_000];
const purchases = [820_000, 760_000, 910_000, 1_120_000, 870_000, 1_240_000, 1_310_000, 1_260_000];

/** The figures and charts of the dashboards. */
const DashboardKit = () => (
  <div className="grid gap-8">
    <KitGroup title="Les chiffres d’abord" names="OperationalMetrics, MetricCard">
      <OperationalMetrics
        metrics={[
          { label: "Ventes du mois", value: ariary(2_040_000), detail: "12 % de plus qu’en juillet" },
          { label: "Factures en attente", value: count(14), detail: "dont 3 en retard" },
          { label: "Ruptures de stock", value: count(5), detail: "à commander cette semaine", isAlarm: true },
          {
            label: "Clients servis depuis l’ouverture du point de vente",
            value: count(1284),
            chart: { type: "area", categories: months, values: [120, 98, 143, 161, 138, 192, 215, 217] },
          },
        ]}
      />
      <div className="grid gap-4 sm:grid-cols-2 lg:grid-cols-3">
        <MetricCard
          label="Partenaires par type"
          value={count(86)}
          hint="clients et fournisseurs"
          chart={{ type: "bar", categories: ["Clients", "Fournisseurs", "Les deux"], values: [52, 27, 7] }}
        />
        <MetricCard
          label="Équipements suivis"
          value={count(42)}
          badge="À jour"
          chart={{ type: "donut", categories: ["En service", "En panne"], values: [38, 4] }}
        />
        <MetricCard
          label="Transferts"
          value="0"
          hint="aucun mouvement ce mois-ci"
          chart={{ type: "bar", categories: [], values: [] }}
        />
      </div>
    </KitGroup>
    <KitGroup
      title="Puis les graphiques"
      names="OperationalDashboardGrid, OperationalChartPanel, OperationalAreaChart, OperationalBarChart, OperationalDonutChart"
    >
      <OperationalDashboardGrid>
        <OperationalChartPanel
          title="Les ventes couvrent-elles les achats ?"
          description="Montants encaissés et dépensés, mois par mois"
          wide
        >
          <OperationalAreaChart
            categories={months}
            series={[
              { name: "Ventes", data: sales },
              { name: "Achats", data: purchases },
            ]}
            formatter={ariary}
          />
        </OperationalChartPanel>
        <OperationalChartPanel title="Quels mois vendent le plus ?" description="Montant des ventes par mois">
          <OperationalBarChart
            name="Montant"
            points={months.map((label, index) => ({ label, value: sales[index] ?? 0 }))}
            formatter={ariary}
          />
        </OperationalChartPanel>
        <OperationalChartPanel title="Comment les clients paient-ils ?" description="Part de chaque moyen de paiement">
          <OperationalDonutChart
            points={[
              { label: "Espèces", value: 612 },
              { label: "Mobile Money", value: 480 },
              { label: "Virement", value: 121 },
              { label: "Carte", value: 71 },
            ]}
            formatter={count}
          />
        </OperationalChartPanel>
        <OperationalChartPanel title="Où se trouve le stock ?" description="Articles par entrepôt">
          <OperationalBarChart
            horizontal
            name="Articles"
            points={[
              { label: "Entrepôt principal d’Antananarivo-Renivohitra", value: 1840 },
              { label: "Boutique Analakely", value: 620 },
              { label: "Dépôt de Toamasina", value: 410 },
            ]}
            formatter={count}
          />
        </OperationalChartPanel>
        <OperationalChartPanel title="Combien de retours ce mois-ci ?" description="Retours par motif">
          <OperationalBarChart name="Retours" points={[{ label: "Casse", value: 0 }]} formatter={count} />
        </OperationalChartPanel>
      </OperationalDashboardGrid>
    </KitGroup>
  </div>
);
export default DashboardKit;
