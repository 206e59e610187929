import { Bar, BarChart, CartesianGrid, RechartsThemeProvider, XAxis, YAxis } from "recharts";
import { seriesColors } from "../chartColors";
import type { ChartFormatter, ChartPoint } from "../chartTypes";
import { bareAxis, chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";
import { slantedLabels } from "./slantedLabels";

type BarDrawingProps = { name: string; points: ChartPoint[]; formatter: ChartFormatter; horizontal: boolean };

const BarDrawing = ({ name, points, formatter, horizontal }: BarDrawingProps) => (
  <RechartsThemeProvider value={chartTheme}>
    <BarChart
      responsive
      className="size-full"
      aria-label={name}
      data={points}
      layout={horizontal ? "vertical" : "horizontal"}
      barCategoryGap="26%"
      maxBarSize={56}
    >
      <CartesianGrid vertical={horizontal} horizontal={!horizontal} />
      {horizontal ? (
        <>
          <XAxis {...bareAxis} type="number" tickFormatter={formatter} />
          <YAxis {...bareAxis} type="category" dataKey="label" width="auto" tick={{ width: 170, maxLines: 2 }} />
        </>
      ) : (
        <>
          <XAxis {...bareAxis} dataKey="label" {...slantedLabels} />
          <YAxis {...bareAxis} width="auto" tickFormatter={formatter} />
        </>
      )}
      <FigureTooltip formatter={formatter} />
      <Bar dataKey="value" name={name} fill={seriesColors[0]} radius={4} animationDuration={420} />
    </BarChart>
  </RechartsThemeProvider>
);
export default BarDrawing;
