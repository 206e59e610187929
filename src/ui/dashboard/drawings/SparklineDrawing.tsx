import { Area, AreaChart, Bar, BarChart, Pie, PieChart, RechartsThemeProvider, XAxis, YAxis } from "recharts";
import { chartColor } from "../chartColors";
import type { MetricChart } from "../MetricCard";
import { chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";

type SparklineDrawingProps = { name: string; chart: MetricChart };

const writeFigure = (value: number) => value.toLocaleString("fr-FR");

const SparklineDrawing = ({ name, chart: { type, categories, values } }: SparklineDrawingProps) => {
  const color = chartColor();
  const data = categories.map((label, index) => ({
    label,
    value: values[index],
    fill: type === "donut" ? chartColor(undefined, index) : color,
  }));
  const frame = { responsive: true, className: "size-full", data, accessibilityLayer: false };
  const drawing = { dataKey: "value", name, animationBegin: 0, animationDuration: 350 };
  const tooltip = <FigureTooltip formatter={writeFigure} allowEscapeViewBox={{ x: true, y: true }} />;
  return (
    <RechartsThemeProvider value={chartTheme}>
      {type === "bar" && (
        <BarChart {...frame} layout="vertical" barCategoryGap="26%">
          <XAxis type="number" hide />
          <YAxis type="category" dataKey="label" hide />
          {tooltip}
          <Bar {...drawing} fill={color} radius={2} />
        </BarChart>
      )}
      {type === "area" && (
        <AreaChart {...frame}>
          <XAxis dataKey="label" hide />
          {tooltip}
          <Area {...drawing} type="monotone" stroke={color} strokeWidth={2} fill={color} fillOpacity={0.12} />
        </AreaChart>
      )}
      {type === "donut" && (
        <PieChart {...frame}>
          {tooltip}
          <Pie {...drawing} nameKey="label" innerRadius="68%" outerRadius="100%" stroke="var(--surface)" />
        </PieChart>
      )}
    </RechartsThemeProvider>
  );
};
export default SparklineDrawing;
