import { Area, AreaChart, Bar, BarChart, Pie, PieChart, RechartsThemeProvider, XAxis, YAxis } from "recharts";
import type { MetricChart } from "../MetricCard";
import { chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";

type SparklineDrawingProps = { name: string; chart: MetricChart; colors: string[] };

const writeFigure = (value: number) => value.toLocaleString("fr-FR");

const SparklineDrawing = ({ name, chart: { type, categories, values }, colors }: SparklineDrawingProps) => {
  const data = categories.map((label, index) => ({ label, value: values[index], fill: colors[index % colors.length] }));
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
          <Bar {...drawing} fill={colors[0]} radius={2} />
        </BarChart>
      )}
      {type === "area" && (
        <AreaChart {...frame}>
          <XAxis dataKey="label" hide />
          {tooltip}
          <Area {...drawing} type="monotone" stroke={colors[0]} strokeWidth={2} fill={colors[0]} fillOpacity={0.12} />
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
