import type { ReactNode } from "react";
import { dynamic } from "@/core/navigation/dynamic";
import { metricColors } from "@/ui/dashboard/chartColors";
import type { MetricChart } from "@/ui/dashboard/MetricCard";

export type CardMetricProps = { value: ReactNode; label: string; chart?: MetricChart };

const SparklineDrawing = dynamic(() => import("@/ui/dashboard/drawings/SparklineDrawing"));

/** The one figure that matters, over the line that it has followed. */
export const CardMetric = ({ value, label, chart }: CardMetricProps) => (
  <div className="relative min-h-21.5">
    {chart && (
      <div className="absolute inset-x-0 bottom-0 h-21.5 opacity-50" aria-hidden>
        <SparklineDrawing chart={chart} name={label} colors={metricColors("turquoise")} />
      </div>
    )}
    <strong className="pointer-events-none relative block font-semibold text-2xl">{value}</strong>
    <span className="pointer-events-none relative text-muted text-sm">{label}</span>
  </div>
);
