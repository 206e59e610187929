import type { ReactNode } from "react";
import type { MetricColor } from "./chartColors";
import { MetricCard, type MetricChart } from "./MetricCard";

const couleurByTone = {
  blue: "bleu",
  green: "vert",
  amber: "ambre",
  red: "rouge",
  teal: "turquoise",
  violet: "violet",
} satisfies Record<string, MetricColor>;

export type OperationalMetric = {
  /** Unique in its row. */
  label: string;
  value: ReactNode;
  detail?: ReactNode;
  tone: keyof typeof couleurByTone;
  chart?: MetricChart;
};

/** The figures that open a dashboard. */
export const OperationalMetrics = ({ metrics }: { metrics: OperationalMetric[] }) => {
  if (metrics.length === 0) throw new Error("Le tableau de bord doit contenir au moins un indicateur.");
  return (
    <div className="@container">
      {/* Two in a row, or all three, where their figures fit; four where there is room. */}
      <div
        className={`operational-metrics flex flex-wrap gap-2 *:max-w-full *:grow @min-[680px]:gap-4 @min-[680px]:*:basis-1/5 ${metrics.length === 3 ? "*:basis-1/4" : "*:basis-2/5"}`}
      >
        {metrics.map(({ label, value, detail, tone, chart }) => (
          <MetricCard
            key={label}
            label={label}
            value={value}
            hint={detail}
            couleur={couleurByTone[tone]}
            chart={chart}
          />
        ))}
      </div>
    </div>
  );
};
