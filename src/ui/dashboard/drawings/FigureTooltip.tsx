import { Tooltip, type TooltipProps } from "recharts";
import type { ChartFormatter } from "../chartTypes";

type FigureTooltipProps = Pick<TooltipProps, "allowEscapeViewBox"> & { formatter: ChartFormatter };

/** The chart's tooltip, in the order of the series. */
export const FigureTooltip = ({ formatter, allowEscapeViewBox }: FigureTooltipProps) => (
  <Tooltip
    formatter={(value) => formatter(Number(value))}
    itemSorter={() => 0}
    allowEscapeViewBox={allowEscapeViewBox}
    wrapperStyle={{ zIndex: 1 }}
  />
);
