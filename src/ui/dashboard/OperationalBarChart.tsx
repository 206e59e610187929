/*
 * Draws labelled points as bars inside the common chart frame. The same values feed the drawing
 * and the frame's hidden table, after a check that comes before both.
 */
import { dynamic } from "@/core/navigation/routes/dynamic";
import { ChartFigure } from "./ChartFigure";
import type { ChartFormatter, ChartPoint } from "./chartTypes";
import { requireFiniteValues } from "./requireFiniteValues";

type OperationalBarChartProps = { name: string; points: ChartPoint[]; formatter: ChartFormatter; horizontal?: boolean };

const BarDrawing = dynamic(() => import("./drawings/BarDrawing"));

export const OperationalBarChart = ({ name, points, formatter, horizontal = false }: OperationalBarChartProps) => {
  const values = points.map(({ value }) => value);
  requireFiniteValues(name, values);
  // Horizontal bars need height for each point: 4 points would give 208 and get the minimum of
  // 280, while 6 get 312. Upright ones keep 320.
  return (
    <ChartFigure
      height={horizontal ? Math.max(280, 52 * points.length) : 320}
      categories={points.map(({ label }) => label)}
      series={[{ name, data: values }]}
      formatter={formatter}
    >
      <BarDrawing name={name} points={points} formatter={formatter} horizontal={horizontal} />
    </ChartFigure>
  );
};
