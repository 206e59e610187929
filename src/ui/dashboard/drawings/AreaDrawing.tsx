import { Area, AreaChart, CartesianGrid, RechartsThemeProvider, XAxis, YAxis } from "recharts";
import { chartColor } from "../chartColors";
import type { ChartFormatter, ChartSeries } from "../chartTypes";
import { ChartLegend } from "./ChartLegend";
import { bareAxis, chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";

type AreaDrawingProps = { categories: string[]; series: ChartSeries[]; formatter: ChartFormatter };

const AreaDrawing = ({ categories, series, formatter }: AreaDrawingProps) => (
  <RechartsThemeProvider value={chartTheme}>
    <AreaChart
      responsive
      className="size-full"
      aria-label={series.map(({ name }) => name).join(", ")}
      data={categories.map((label, index) => ({ label, values: series.map(({ data }) => data[index]) }))}
      // Room for half of the first label.
      margin={{ top: 5, right: 8, bottom: 5, left: 12 }}
    >
      <CartesianGrid syncWithTicks vertical={false} />
      <XAxis
        {...bareAxis}
        dataKey="label"
        interval="equidistantPreserveEnd"
        minTickGap={12}
        height={40}
        tick={{ ...bareAxis.tick, width: 72, maxLines: 2 }}
      />
      <YAxis
        allowDecimals={!series.every(({ data }) => data.every(Number.isInteger))}
        {...bareAxis}
        width="auto"
        tickFormatter={formatter}
      />
      <FigureTooltip formatter={formatter} />
      <ChartLegend />
      {series.map(({ name, tone }, index) => {
        const color = chartColor(tone, index);
        return (
          <Area
            key={name}
            type="monotone"
            dataKey={({ values }) => values[index]}
            name={name}
            stroke={color}
            strokeWidth={3}
            fill={color}
            fillOpacity={0.12}
            dot={{ r: 3, fill: color, fillOpacity: 1 }}
            activeDot={{ r: 6 }}
            animationDuration={420}
          />
        );
      })}
    </AreaChart>
  </RechartsThemeProvider>
);
export default AreaDrawing;
