import { Pie, PieChart, type PieLabelRenderProps, RechartsThemeProvider } from "recharts";
import { chartColor } from "../chartColors";
import type { ChartFormatter, ChartPoint } from "../chartTypes";
import { ChartLegend } from "./ChartLegend";
import { chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";

type DonutDrawingProps = { points: ChartPoint[]; formatter: ChartFormatter };

const DonutDrawing = ({ points, formatter }: DonutDrawingProps) => (
  <RechartsThemeProvider value={chartTheme}>
    <PieChart responsive className="size-full" aria-label="Répartition">
      <Pie
        data={points.map((point, index) => ({ ...point, fill: chartColor(point.tone, index) }))}
        dataKey="value"
        nameKey="label"
        // Any larger, and a label beside the ring is cut off on a phone.
        outerRadius="68%"
        innerRadius={`${68 * 0.68}%`}
        stroke="var(--surface)"
        strokeWidth={3}
        // The arrows move through the chart itself.
        rootTabIndex={-1}
        label={ShareLabel}
        labelLine={false}
        animationBegin={0}
        animationDuration={420}
      />
      <FigureTooltip formatter={formatter} />
      <ChartLegend />
    </PieChart>
  </RechartsThemeProvider>
);

/** Below it, the labels of neighbouring shares would lie on each other. */
const smallestLabelledShare = 0.04;

const ShareLabel = ({ x, y, textAnchor, percent = 0 }: PieLabelRenderProps) => (
  <text x={x} y={y} textAnchor={textAnchor} dominantBaseline="central" className="fill-ink font-semibold">
    {percent >= smallestLabelledShare && `${Math.round(percent * 100)} %`}
  </text>
);
export default DonutDrawing;
