/*
 * Shows one key figure with its label and, when a chart is given, a small decorative curve beside
 * it. The values are scaled to a fixed drawing area, turned into one path, and that path is used
 * twice: closed as a faded area and open as the stroke.
 */
import { type ReactNode, useId } from "react";
import { smoothLine } from "../dashboard/drawings/smoothLine";

export type CardMetricProps = { value: ReactNode; label: string; chart?: { values: readonly number[] } };

/** A card's key figure, with a sparkline. */
export const CardMetric = ({ value, label, chart }: CardMetricProps) => (
  <div className="col-span-2 col-start-2 row-start-2 ml-3 grid grid-cols-[auto_auto] content-start items-end gap-x-2 text-right compact:col-span-1 compact:col-start-2 compact:row-start-1 compact:ml-2 compact:gap-x-1">
    {chart && <Sparkline values={chart.values} />}
    <strong className="col-start-2 font-semibold text-2xl tabular-nums compact:text-lg">{value}</strong>
    <span className="col-span-full text-muted text-sm">{label}</span>
  </div>
);

/**
 * Units of the view box, not pixels: the SVG is stretched to the size that its classes set.
 */
const [width, height] = [100, 40];

const Sparkline = ({ values }: { values: readonly number[] }) => {
  // Two sparklines on a page need different ids, or `url(#…)` could pick the other's gradient.
  const gradientId = useId();
  // One point gives no line, and `step` would divide by 0.
  if (values.length < 2) return null;
  // The margin of 2 and the floor of 5 keep small counts low: for [1, 2] `top` is 5, so 2 is drawn
  // at y = 24 of 40. Negative values lie on the base line.
  const top = Math.max(5, Math.max(...values) + 2);
  const step = width / (values.length - 1);
  const line = smoothLine(
    values.map((value) => height * (1 - Math.max(0, value) / top)),
    0,
    step,
  );
  return (
    <svg
      aria-hidden="true"
      viewBox={`0 0 ${width} ${height}`}
      preserveAspectRatio="none"
      className="mb-1 h-6 w-14 overflow-visible text-accent in-data-muted:text-muted compact:h-4 compact:w-8"
    >
      <linearGradient id={gradientId} x2="0" y2="1">
        <stop stopColor="currentColor" stopOpacity={0.34} />
        <stop offset={1} stopColor="currentColor" stopOpacity={0.04} />
      </linearGradient>
      <path d={`${line}V${height}H0Z`} fill={`url(#${gradientId})`} />
      <path
        d={line}
        fill="none"
        stroke="currentColor"
        strokeWidth={2}
        strokeLinecap="round"
        vectorEffect="non-scaling-stroke"
      />
    </svg>
  );
};
