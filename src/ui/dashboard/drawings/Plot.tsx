import type { ReactNode } from "react";
import type { ChartFormatter, ChartSeries } from "../chartTypes";
import { Bands } from "./Bands";
import { ExplorableChart } from "./ExplorableChart";

type PlotProps = {
  name: string;
  categories: string[];
  series: Pick<ChartSeries, "name" | "data">[];
  ticks: number[];
  formatter: ChartFormatter;
  /** The categories stand below each other, and the values run to the right. */
  horizontal?: boolean;
  /** The names of the categories: a row below the chart, or a column before a horizontal one. */
  labels: ReactNode;
  /** The drawing, in which each category has a band of the same size. */
  children: (active: number | null) => ReactNode;
};

/** The axes and the grid of a chart. The browser lays them out: nothing is measured, and they fit any width and paper. */
export const Plot = (props: PlotProps) => {
  const { name, categories, series, ticks, formatter, horizontal = false, labels, children } = props;
  const points = categories.map((label, index) => {
    const middle = ((index + 0.5) * 100) / categories.length;
    return {
      label,
      figures: series.map(({ name, data }) => ({ name, value: data[index] ?? 0 })),
      x: horizontal ? 50 : middle,
      y: horizontal ? middle : 0,
    };
  });
  const tickTexts = ticks.map(formatter);
  return (
    <div className="@container grid size-full min-h-0 grid-cols-[auto_1fr] grid-rows-[1fr_auto] gap-2 pt-2 pr-2 text-muted text-xs">
      {horizontal ? labels : <TickColumn texts={tickTexts} />}
      <ExplorableChart name={name} points={points} formatter={formatter}>
        {(active, select) => (
          <>
            <Bands count={categories.length} horizontal={horizontal} active={active} onEnter={select} />
            <div
              className={`pointer-events-none absolute inset-0 flex justify-between ${horizontal ? "" : "flex-col"}`}
            >
              {ticks.map((tick) => (
                <div key={tick} className={`border-line border-dashed ${horizontal ? "border-l" : "border-t"}`} />
              ))}
            </div>
            {children(active)}
          </>
        )}
      </ExplorableChart>
      <div className="col-start-2 min-w-0">{horizontal ? <TickRow texts={tickTexts} /> : labels}</div>
    </div>
  );
};

const TickColumn = ({ texts }: { texts: string[] }) => (
  <div aria-hidden className="flex flex-col-reverse justify-between">
    {texts.map((text, index) => (
      <span key={index} className="flex h-0 items-center justify-end whitespace-nowrap">
        {text}
      </span>
    ))}
  </div>
);

/** On a phone, a long amount between the first and the last one would touch its neighbour. */
const TickRow = ({ texts }: { texts: string[] }) => (
  <div aria-hidden className="flex justify-between">
    {texts.map((text, index) => (
      <span
        key={index}
        className={`flex w-0 justify-center whitespace-nowrap last:justify-end ${text.length > 10 ? "not-first:not-last:@max-[400px]:invisible" : ""}`}
      >
        {text}
      </span>
    ))}
  </div>
);
