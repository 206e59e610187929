/*
 * Draws one series of bars, upright or horizontal. The points are split into parallel lists of
 * values, names and colours, matched by index from here on. The scale gives the ticks to the plot
 * and the percentages to the bars, so both must come from the same call. The plot marks the active
 * band itself, which is why the bars ignore it.
 */
import { chartColor } from "../chartColors";
import type { ChartFormatter, ChartPoint } from "../chartTypes";
import { Bars } from "./Bars";
import { isLabelled } from "./isLabelled";
import { Plot } from "./Plot";
import { valueScale } from "./valueScale";

type BarDrawingProps = { name: string; points: ChartPoint[]; formatter: ChartFormatter; horizontal: boolean };

const BarDrawing = ({ name, points, formatter, horizontal }: BarDrawingProps) => {
  const values = points.map(({ value }) => value);
  // On a phone, the labels of more steps would find no room side by side.
  const { ticks, percentOf } = valueScale(values, horizontal ? 2 : 4);
  // The plot gets the whole names for its tooltip, while the label components may clip or skip
  // them.
  const categories = points.map(({ label }) => label);
  return (
    <Plot
      name={name}
      categories={categories}
      series={[{ name, data: values }]}
      ticks={ticks}
      formatter={formatter}
      horizontal={horizontal}
      labels={horizontal ? <LabelColumn labels={categories} /> : <LabelRow labels={categories} />}
    >
      {() => (
        <Bars
          values={values}
          percentOf={percentOf}
          colors={points.map(({ tone }) => chartColor(tone))}
          horizontal={horizontal}
        />
      )}
    </Plot>
  );
};
export default BarDrawing;

/**
 * Each name takes an equal share of the column, as the bands and bars do beside it, and so stands
 * level with its bar.
 */
const LabelColumn = ({ labels }: { labels: string[] }) => (
  <div aria-hidden className="flex max-w-42.5 flex-col @max-[400px]:max-w-30">
    {labels.map((label, index) => (
      <span key={index} className="flex flex-1 items-center justify-end text-right">
        <span className="line-clamp-3">{label}</span>
      </span>
    ))}
  </div>
);

/** Upright and whole where a few bars have the room; else turned, and shortened. */
const LabelRow = ({ labels }: { labels: string[] }) => {
  // Up to four labels are rendered both ways, and the width of the container decides which row is
  // seen. From five on there is only the slanted row, with at most 8 labels: of 20, every third
  // stays, from index 1 to 19, which makes 7.
  const areFew = labels.length < 5;
  return (
    <div aria-hidden>
      {areFew && (
        <div className="flex @max-[480px]:hidden h-8">
          {labels.map((label, index) => (
            <span key={index} className="flex-1 px-1 text-center">
              <span className="line-clamp-2">{label}</span>
            </span>
          ))}
        </div>
      )}
      <div className={`flex h-17 ${areFew ? "@min-[480px]:hidden" : ""}`}>
        {labels.map((label, index) => (
          <span key={index} className="min-w-0 flex-1">
            {isLabelled(index, labels.length, 8) && (
              <span className="flex w-1/2 justify-end">
                <span className="-rotate-25 max-w-32 shrink-0 origin-top-right truncate">{label}</span>
              </span>
            )}
          </span>
        ))}
      </div>
    </div>
  );
};
