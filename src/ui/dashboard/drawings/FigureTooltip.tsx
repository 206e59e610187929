import { Tooltip, type TooltipProps } from "recharts";
import type { ChartFormatter } from "../chartTypes";

type FigureTooltipProps = Pick<TooltipProps, "allowEscapeViewBox"> & { formatter: ChartFormatter };

/** The chart's tooltip, in the order of the series. */
export const FigureTooltip = ({ formatter, allowEscapeViewBox }: FigureTooltipProps) => (
  <Tooltip
    formatter={(value) => formatter(Number(value))}
    // Read out as "Brouillons, Documents : 2".
    labelFormatter={(label) => (
      <>
        {label}
        <span className="sr-only">, </span>
      </>
    )}
    itemSorter={() => 0}
    allowEscapeViewBox={allowEscapeViewBox}
    wrapperStyle={{ zIndex: 1 }}
    // The colour of its series, which wins over the theme's, may be too pale to be read.
    itemStyle={{ color: "var(--ink)" }}
  />
);
