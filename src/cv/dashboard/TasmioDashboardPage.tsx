/*
 * Shows the document figures of a workspace as metrics, a monthly area chart and a donut of the
 * models used. A single query feeds the whole page: DashboardView hands its data to the child
 * function, which spreads summary and charts into the panels as props. The property names of the
 * TasmioDashboard record are therefore the props of these components. Each chart panel decides for
 * itself whether to draw its chart or an EmptyState.
 */
import { ChartArea, ChartPie } from "lucide-react";
import { DashboardView } from "@/ui/dashboard/DashboardView";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import type { TasmioDashboard } from "../records/tasmioDashboard";
import { tasmioApi } from "../tasmioApi";
import { alignActivity, formatCount } from "./dashboardFigures";

const TasmioDashboardPage = () => {
  // The API function is passed without being called, so the hook decides when it runs and with
  // which arguments.
  const query = useEspaceQuery(["tasmio", "dashboard"], tasmioApi.dashboard);
  return (
    <PageHeader
      titre="Mes documents en chiffres"
      infos="Suivez la création de CV, les modèles utilisés et les téléchargements."
    >
      <DashboardView name="Tasmio" query={query}>
        {({ summary, charts }) => (
          <div className="flex starting:translate-y-2.5 flex-col gap-4 starting:opacity-0 transition">
            <DocumentMetrics {...summary} />
            <OperationalDashboardGrid>
              <ActivityPanel {...charts} />
              <ModelsPanel {...charts} />
            </OperationalDashboardGrid>
          </div>
        )}
      </DashboardView>
    </PageHeader>
  );
};

/**
 * Once mostUsedModel is taken out, counts holds the rest of the summary. Without a dominant model
 * the metric shows a dash and "Aucun modèle", so its count is read only when the model exists.
 */
const DocumentMetrics = ({ mostUsedModel, ...counts }: TasmioDashboard["summary"]) => (
  <OperationalMetrics
    metrics={[
      {
        label: "Documents",
        value: formatCount(counts.totalDocuments),
        detail: `${formatCount(counts.documentsThisMonth)} ce mois`,
      },
      {
        label: "Téléchargements",
        value: formatCount(counts.totalDownloads),
        detail: `${formatCount(counts.downloadsThisMonth)} ce mois`,
      },
      {
        label: "Modèle dominant",
        value: mostUsedModel?.name ?? "—",
        detail: mostUsedModel ? `${formatCount(mostUsedModel.count)} document(s)` : "Aucun modèle",
      },
    ]}
  />
);

const ActivityPanel = (charts: TasmioDashboard["charts"]) => {
  // Throws during rendering when a month of the documents has no entry among the downloads.
  // hasActivity is false when all the aligned counts are 0, so months full of zeros give the empty
  // state and not a flat chart.
  const { months, documents, downloads, hasActivity } = alignActivity(charts);
  return (
    <OperationalChartPanel
      title="Activité"
      description="Évolution mensuelle des documents créés et des téléchargements."
      wide
    >
      {hasActivity ? (
        <OperationalAreaChart
          categories={months}
          series={[
            { name: "Documents", data: documents },
            { name: "Téléchargements", data: downloads },
          ]}
          formatter={formatCount}
        />
      ) : (
        <EmptyState
          icon={ChartArea}
          titre="Aucune activité"
          text="Les documents créés et les téléchargements apparaîtront ici."
        />
      )}
    </OperationalChartPanel>
  );
};

/**
 * The test is on the number of models and not on their counts. A count can be text such as "12",
 * so it is converted before it reaches the donut.
 */
const ModelsPanel = ({ models }: TasmioDashboard["charts"]) => (
  <OperationalChartPanel title="Modèles utilisés" description="Répartition des documents selon leur modèle de CV.">
    {models.length > 0 ? (
      <OperationalDonutChart
        points={models.map(({ name, count }) => ({ label: name, value: Number(count) }))}
        formatter={formatCount}
      />
    ) : (
      <EmptyState
        icon={ChartPie}
        titre="Aucun modèle utilisé"
        text="Les modèles utilisés apparaîtront ici après la création de documents."
      />
    )}
  </OperationalChartPanel>
);

export default TasmioDashboardPage;
