import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalBarChart } from "@/ui/dashboard/OperationalBarChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import type { MarketingDashboard } from "../records/dashboard";
import { countPendingContacts, formatCount, formatRate, listPeriods } from "./dashboardRules";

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
          { name: "Envoyés", data: performance.map(({ sent }) => sent), tone: "good" },
          { name: "Échecs", data: performance.map(({ failed }) => failed), tone: "bad" },
        ]}
        formatter={formatCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Qualité de l’audience" description="Contacts autorisés, désabonnés et en attente">
      <OperationalDonutChart
        points={[
          { label: "Opt-in", value: dashboard.optInContacts, tone: "good" },
          { label: "Désabonnés", value: dashboard.unsubscribedContacts, tone: "neutral" },
          { label: "En attente", value: countPendingContacts(dashboard), tone: "info" },
        ]}
        formatter={formatCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Délivrabilité" description="Volumes traités par le moteur d’envoi">
      <OperationalDonutChart
        points={[
          { label: "Envoyés", value: dashboard.sentEmails, tone: "good" },
          { label: "En attente", value: dashboard.queuedEmails, tone: "info" },
          { label: "Échecs", value: dashboard.failedEmails, tone: "bad" },
        ]}
        formatter={formatCount}
      />
    </OperationalChartPanel>
    <OperationalChartPanel title="Engagement" description="Ouvertures, clics et erreurs rapportés aux envois" wide>
      <OperationalBarChart
        name="Taux"
        points={[
          { label: "Ouverture", value: dashboard.openRate },
          { label: "Clic", value: dashboard.clickRate },
          { label: "Échec", value: dashboard.failureRate, tone: "bad" },
        ]}
        formatter={formatRate}
      />
    </OperationalChartPanel>
  </>
);
