/*
 * Draws the figures and charts of one computer from its report. The key figures appear in every
 * case, while the scan charts need a last scan and give way to an empty state without one. The
 * inventory feeds the first figure, the last scan feeds the other figures and the donut, and the
 * history feeds the curves. The three scan counters share one list of keys and one table of words,
 * so the donut and the trend chart name and order them alike.
 */
import { ChartNoAxesCombined } from "lucide-react";
import { countOf } from "@/core/values/countOf";
import { toneOf, type Words, wordOf } from "@/core/values/words";
import type { MetricChart } from "@/ui/dashboard/MetricCard";
import { OperationalAreaChart } from "@/ui/dashboard/OperationalAreaChart";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { OperationalDashboardGrid } from "@/ui/dashboard/OperationalDashboardGrid";
import { OperationalDonutChart } from "@/ui/dashboard/OperationalDonutChart";
import { type OperationalMetric, OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { entityTypeLabels } from "../records/catalogue";
import type { MediathequeDevice } from "../records/devices";
import { useReportDay, useReportTime } from "./useReportTime";

/**
 * The first two entries pair a word with a tone, while excluded files have a word alone. The keys
 * are also field names read from the scan and from history entries, so renaming one here breaks
 * those reads.
 */
const counterWords = {
  matched: ["Reconnus", "good"],
  unmatched: ["Sans correspondance", "warning"],
  excluded: "Exclus",
} satisfies Words;
type Counter = keyof typeof counterWords;
/**
 * This order is the order of the donut's segments and of the curves in the trend chart.
 */
const counters: Counter[] = ["matched", "unmatched", "excluded"];

/** A computer's figures: what it holds, and what its scans made of its files. */
export const DeviceCharts = ({ device }: { device: MediathequeDevice }) => (
  <>
    <KeyFigures device={device} />
    {device.lastScan ? (
      <ScanCharts scan={device.lastScan} history={device.history} />
    ) : (
      <EmptyState
        icon={ChartNoAxesCombined}
        titre="Aucune analyse reçue"
        text="Les graphiques d’analyse apparaîtront après le premier compte rendu du service Windows."
      />
    )}
  </>
);

/**
 * History may be empty while a last scan exists, so the two are handled apart: the values come
 * from the last scan, the small curves from the points.
 */
const KeyFigures = ({ device: { inventory, lastScan, history } }: { device: MediathequeDevice }) => {
  const formatReportTime = useReportTime();
  // Without history the last scan becomes the single point of the curve. Without either, the empty
  // array is flattened away and leaves no point: [[]].flat() gives [], while [scan].flat() gives
  // [scan].
  const points = history.length > 0 ? history : [lastScan ?? []].flat();
  // Builds one metric from a counter key. The detail is taken out of the rest so that it can be
  // replaced when no scan has arrived. The test is on the scan and not on the number, so a count
  // of 0 is shown as a number and the dash is kept for a missing scan.
  const counter = (
    key: Counter,
    { detail, ...metric }: Pick<OperationalMetric, "label" | "detail">,
  ): OperationalMetric => ({
    ...metric,
    value: lastScan ? formatNumber(lastScan[key]) : "—",
    detail: lastScan ? detail : "Analyse non reçue",
    chart: {
      type: "area",
      categories: points.map(({ observedAt }) => formatReportTime(observedAt)),
      values: points.map((point) => point[key]),
    },
  });
  return (
    <OperationalMetrics
      metrics={[
        {
          label: "Contenus disponibles",
          value: formatNumber(inventory.length),
          detail: "Inventaire confirmé sur cet ordinateur",
          chart: countTypes(inventory),
        },
        counter("matched", { label: "Fichiers reconnus", detail: "Associés au catalogue Brevantil" }),
        counter("unmatched", {
          label: "Sans correspondance",
          detail: "À vérifier dans les fichiers analysés",
        }),
        counter("excluded", {
          label: "Fichiers exclus",
          detail: "Écartés par la configuration du logiciel",
        }),
      ]}
    />
  );
};

/**
 * Counts the works per entity type for the bar chart, with bars only for types present in the
 * inventory. An empty inventory gives two empty lists.
 */
const countTypes = (inventory: MediathequeDevice["inventory"]): MetricChart => {
  // The set keeps the order of first appearance, and both lists below are mapped from it, so a
  // label and its count share an index. Works of types A, B, A give the types [A, B] and the
  // values [2, 1].
  const types = [...new Set(inventory.map(({ entityType }) => entityType))];
  return {
    type: "bar",
    categories: types.map((type) => entityTypeLabels[type]),
    values: types.map((type) => inventory.filter(({ entityType }) => entityType === type).length),
  };
};

type ScanChartsProps = { scan: NonNullable<MediathequeDevice["lastScan"]>; history: MediathequeDevice["history"] };

const ScanCharts = ({ scan, history }: ScanChartsProps) => {
  const formatReportTime = useReportTime();
  const formatReportDay = useReportDay();
  // An entry lacking either count is dropped whole, so both curves keep the same dates. Movies 12
  // with tv null is left out, while movies 0 with tv 3 stays, since zero is a real count.
  // Rebuilding the object also narrows both fields to non-null for the series below.
  const withWorks = history.flatMap(({ observedAt, movies, tv }) =>
    movies === null || tv === null ? [] : [{ observedAt, movies, tv }],
  );
  // The duration is rounded to a tenth of a second: 12345 ms gives 123.45, then 123, then 12.3 s.
  return (
    <OperationalDashboardGrid>
      <OperationalChartPanel
        title="Répartition des fichiers"
        description={`${countOf(scan.scanned, "fichier analysé", "fichiers analysés")} le ${formatReportTime(scan.observedAt)}`}
      >
        <OperationalDonutChart
          points={counters.map((key) => ({
            label: wordOf(counterWords, key),
            value: scan[key],
            tone: toneOf(counterWords, key),
          }))}
          formatter={formatNumber}
        />
      </OperationalChartPanel>
      <OperationalChartPanel
        title="Évolution des analyses"
        description={`Dernières analyses confirmées · durée de la dernière : ${formatNumber(Math.round(scan.durationMs / 100) / 10)} s`}
      >
        <OperationalAreaChart
          categories={history.map(({ observedAt }) => formatReportTime(observedAt))}
          shortCategories={history.map(({ observedAt }) => formatReportDay(observedAt))}
          series={counters.map((key) => ({
            name: wordOf(counterWords, key),
            data: history.map((entry) => entry[key]),
            tone: toneOf(counterWords, key),
          }))}
          formatter={formatNumber}
        />
      </OperationalChartPanel>
      <OperationalChartPanel
        wide
        title="Films et séries disponibles"
        description="Œuvres distinctes confirmées à chaque analyse. Une série compte une seule fois, quel que soit son nombre d’épisodes."
      >
        {withWorks.length === 0 ? (
          <EmptyState
            icon={ChartNoAxesCombined}
            titre="Historique films / séries non reçu"
            text="Cette courbe apparaîtra après une analyse du service Windows à jour. Les anciennes analyses ne contiennent pas ces compteurs."
          />
        ) : (
          <OperationalAreaChart
            categories={withWorks.map(({ observedAt }) => formatReportTime(observedAt))}
            shortCategories={withWorks.map(({ observedAt }) => formatReportDay(observedAt))}
            series={[
              { name: "Films (Movies)", data: withWorks.map(({ movies }) => movies) },
              { name: "Séries (TV)", data: withWorks.map(({ tv }) => tv) },
            ]}
            formatter={formatNumber}
          />
        )}
      </OperationalChartPanel>
    </OperationalDashboardGrid>
  );
};
