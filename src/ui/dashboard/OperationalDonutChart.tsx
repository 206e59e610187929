/*
 * Draws points as shares of a whole in the common chart frame, once their values have passed two
 * checks. If all are 0, the frame shows its empty state.
 */
import { dynamic } from "@/core/navigation/routes/dynamic";
import { ChartFigure } from "./ChartFigure";
import type { ChartFormatter, ChartPoint } from "./chartTypes";
import { requireFiniteValues } from "./requireFiniteValues";

type OperationalDonutChartProps = { points: ChartPoint[]; formatter: ChartFormatter };

const DonutDrawing = dynamic(() => import("./drawings/DonutDrawing"));

export const OperationalDonutChart = ({ points, formatter }: OperationalDonutChartProps) => {
  const values = points.map(({ value }) => value);
  requireFiniteValues("répartition", values);
  // A share cannot be below 0. This test alone would let NaN pass, since `NaN < 0` is false.
  if (values.some((value) => value < 0)) throw new Error("Le graphique de répartition contient une valeur négative.");
  return (
    <ChartFigure
      height={320}
      categories={points.map(({ label }) => label)}
      series={[{ name: "Répartition", data: values }]}
      formatter={formatter}
    >
      <DonutDrawing points={points} formatter={formatter} />
    </ChartFigure>
  );
};
