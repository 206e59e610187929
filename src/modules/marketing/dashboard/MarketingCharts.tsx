import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import type { MarketingDashboard } from "../records/dashboard";
import { countPendingContacts, formatCount, formatRate, listPeriods } from "./dashboardRules";

const [teal, amber, red] = ["var(--chart-2)", "var(--chart-3)", "var(--chart-4)"];

export const MarketingCharts = ({ dashboard, performance }: MarketingDashboard) => (
  <>
    <OperationalChartPanel
      title="Activité des trente derniers jours"
      description="Emails envoyés et échecs enregistrés par jour"
      wide
    >
      <OperationalAreaChart
        categories={listPeriods(performance)}
        series={[
          { name: "Envoyés", data: performance.map(({ sent }) => sent), color: teal },
          { name: "Échecs", data: performance.map(({ failed }) => failed), color: red },
        ]}
        formatter={formatCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Qualité de l’audience" description="Contacts autorisés, désabonnés et en attente">
      <OperationalDonutChart
        points={[
          { label: "Opt-in", value: dashboard.optInContacts },
          { label: "Désabonnés", value: dashboard.unsubscribedContacts },
          { label: "En attente", value: countPendingContacts(dashboard) },
        ]}
        colors={[teal, red, amber]}
        formatter={formatCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Délivrabilité" description="Volumes traités par le moteur d’envoi">
      <OperationalDonutChart
        points={[
          { label: "Envoyés", value: dashboard.sentEmails },
          { label: "En attente", value: dashboard.queuedEmails },
          { label: "Échecs", value: dashboard.failedEmails },
        ]}
        colors={[teal, amber, red]}
        formatter={formatCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Engagement" description="Ouvertures, clics et erreurs rapportés aux envois" wide>
      <OperationalBarChart
        name="Taux"
        points={[
          { label: "Ouverture", value: dashboard.openRate },
          { label: "Clic", value: dashboard.clickRate },
          { label: "Échec", value: dashboard.failureRate },
        ]}
        formatter={formatRate}
      />
    </OperationalChartPanel>
  </>
);
