import { Area, AreaChart, CartesianGrid, Legend, RechartsThemeProvider, XAxis, YAxis } from "recharts";
import type { ChartFormatter, ChartSeries } from "../chartTypes";
import { bareAxis, chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";
import { slantedLabels } from "./slantedLabels";

type AreaDrawingProps = { categories: string[]; series: ChartSeries[]; formatter: ChartFormatter };

const AreaDrawing = ({ categories, series, formatter }: AreaDrawingProps) => (
  <RechartsThemeProvider value={chartTheme}>
    <AreaChart
      responsive
      className="size-full"
      aria-label={series.map(({ name }) => name).join(", ")}
      data={categories.map((label, index) => ({ label, values: series.map(({ data }) => data[index]) }))}
    >
      <CartesianGrid vertical={false} />
      <XAxis {...bareAxis} dataKey="label" {...slantedLabels} />
      <YAxis
        allowDecimals={!series.every(({ data }) => data.every(Number.isInteger))}
        {...bareAxis}
        width="auto"
        tickFormatter={formatter}
      />
      <FigureTooltip formatter={formatter} />
      <Legend itemSorter={null} />
      {series.map(({ name, color }, index) => (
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
      ))}
    </AreaChart>
  </RechartsThemeProvider>
);
export default AreaDrawing;
