import type { ReactNode } from "react";
import { MetricCard, type MetricChart } from "./MetricCard";

export type OperationalMetric = {
  /** Unique in its row. */
  label: string;
  value: ReactNode;
  detail?: ReactNode;
  isAlarm?: boolean;
  chart?: MetricChart;
};

/** The figures that open a dashboard. */
export const OperationalMetrics = ({ metrics }: { metrics: OperationalMetric[] }) => {
  if (metrics.length === 0) throw new Error("Le tableau de bord doit contenir au moins un indicateur.");
  return (
    <div className="@container">
      {/* Two in a row, or all three, where their figures fit; four where there is room. Seven leave the last place free. */}
      <div
        className={`operational-metrics flex flex-wrap gap-2 *:max-w-full *:grow @min-[680px]:gap-4 @min-[680px]:*:basis-1/5 ${metrics.length === 3 ? "*:basis-1/4" : "*:basis-2/5"} ${metrics.length === 7 ? "@min-[680px]:after:grow @min-[680px]:after:basis-1/5" : ""}`}
      >
        {metrics.map(({ label, value, detail, isAlarm, chart }) => (
          <MetricCard key={label} label={label} value={value} hint={detail} isAlarm={isAlarm} chart={chart} />
        ))}
      </div>
    </div>
  );
};
