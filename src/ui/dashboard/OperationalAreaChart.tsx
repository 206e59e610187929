import { dynamic } from "@/core/navigation/routes/dynamic";
import { ChartFigure } from "./ChartFigure";
import type { ChartFormatter, ChartSeries } from "./chartTypes";
import { requireFiniteValues } from "./requireFiniteValues";

type OperationalAreaChartProps = {
  categories: string[];
  /** What stands below the chart, where the categories themselves are too long. */
  shortCategories?: string[];
  series: ChartSeries[];
  formatter: ChartFormatter;
};

const AreaDrawing = dynamic(() => import("./drawings/AreaDrawing"));

export const OperationalAreaChart = ({
  categories,
  shortCategories = categories,
  series,
  formatter,
}: OperationalAreaChartProps) => {
  // Without categories there is nothing to draw, and nothing that the series could disagree with.
  const drawn = categories.length > 0 ? series : [];
  for (const { name, data } of drawn) {
    if (data.length !== categories.length)
      throw new Error(`La série ${name} ne correspond pas aux catégories du graphique.`);
    requireFiniteValues(name, data);
  }
  return (
    <ChartFigure height={320} categories={categories} series={drawn} formatter={formatter}>
      <AreaDrawing categories={categories} shortCategories={shortCategories} series={drawn} formatter={formatter} />
    </ChartFigure>
  );
};
