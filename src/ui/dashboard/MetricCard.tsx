/*
 * Shows one figure with its label, and optionally a badge, a hint and a small chart. Chart data is
 * checked on each render before any markup is built, and bad data throws instead of being drawn.
 * The drawing itself is loaded through a dynamic import, only where there are values to draw.
 */
import type { ReactNode } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";

/**
 * `categories` and `values` go together by index. The type also sets the height of the drawing: 96
 * px for a donut, 58 for an area and 29 for each bar, so that three bars take 87.
 */
export type MetricChart = { type: "bar" | "area" | "donut"; categories: string[]; values: number[] };

type MetricCardProps = {
  label: string;
  value: ReactNode;
  hint?: ReactNode;
  badge?: ReactNode;
  /** The figure counts what is late, missing or failed. Any other one is ink. */
  isAlarm?: boolean;
  chart?: MetricChart;
};

const SparklineDrawing = dynamic(() => import("./drawings/SparklineDrawing"));

/** One figure, with what it stands for and, where it helps, a small chart beside it. */
export const MetricCard = ({ label, value, hint, badge, isAlarm = false, chart }: MetricCardProps) => {
  // Empty lists pass this check, and the chart's box is then left out.
  if (chart) checkMetricChart(label, chart);
  return (
    <article
      className={`metric-card card grid content-start gap-x-3 max-sm:p-3 ${hint ? "" : "grid-rows-[1fr]"} ${
        chart
          ? "grid-cols-[1fr_minmax(56px,112px)] min-[521px]:grid-cols-[1fr_minmax(56px,132px)]"
          : "metric-card--without-chart"
      }`}
    >
      <header className="metric-card-header col-span-full flex items-start justify-between gap-2">
        <span className="metric-card-label line-clamp-3 text-muted text-sm/4.5" title={label}>
          {label}
        </span>
        {badge && <span className="metric-card-badge shrink-0 text-sm">{badge}</span>}
      </header>
      <strong
        className={`metric-card-value wrap-break-word self-center font-semibold text-xl sm:text-2xl tabular-nums max-sm:tracking-tight ${isAlarm ? "text-danger" : ""}`}
      >
        {value}
      </strong>
      {chart && chart.values.length > 0 && (
        <div
          role="img"
          aria-label={label}
          className="metric-card-chart mt-1 contain-inline-size"
          style={{ height: { donut: 96, area: 58, bar: 29 * chart.values.length }[chart.type] }}
        >
          <SparklineDrawing chart={chart} name={label} />
        </div>
      )}
      {hint && <p className="metric-card-hint col-span-full text-muted text-sm">{hint}</p>}
    </article>
  );
};

const checkMetricChart = (label: string, { type, categories, values }: MetricChart) => {
  if (categories.length !== values.length) throw new Error(`Les données du graphique « ${label} » sont incohérentes.`);
  // `Number.isFinite` refuses NaN and the infinities. A value of -1 is accepted in a bar or an
  // area, but not in a donut, whose parts are shares of a whole.
  if (!values.every((value) => Number.isFinite(value) && (type !== "donut" || value >= 0)))
    throw new Error(`Le graphique « ${label} » contient une valeur invalide.`);
};
