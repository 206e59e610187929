/*
 * Draws the small chart of a metric without axes: labelled bars, a ring, or an area for any other
 * type. Bars return early and need no tooltip, as their figures are written out. The other two
 * share the entries and the explorable frame, where the pointer selects a slice or a band.
 */
import { formatNumber } from "../../format";
import { chartColor } from "../chartColors";
import type { MetricChart } from "../MetricCard";
import { AreaShape } from "./AreaShape";
import { Bands } from "./Bands";
import { Bars } from "./Bars";
import { donutSlices, outerRadius } from "./donutSlices";
import { ExplorableChart } from "./ExplorableChart";
import { valueScale } from "./valueScale";

type SparklineDrawingProps = { name: string; chart: MetricChart };

const SparklineDrawing = ({ name, chart }: SparklineDrawingProps) => {
  const { type, categories, values } = chart;
  if (type === "bar") return <LabelledBars {...chart} />;
  // Only the area uses this scale. When all values are equal, it is passed over and the line runs
  // at half the height, with no area under it.
  const { percentOf } = valueScale(values, 2);
  // Without an axis, a line at the top over a full area would look like a maximum.
  const isFlat = values.every((value) => value === values[0]);
  // The colour follows the position among all categories. The slices keep that position as
  // `index`, so selecting one finds the right figure even when empty entries were left out.
  const entries = categories.map((label, index) => ({
    label,
    value: values[index] ?? 0,
    color: chartColor(undefined, index),
  }));
  // Without a name the chart takes no focus and answers the pointer alone. All points share one
  // place, so the figures appear at the right edge, from half the height down, whichever is
  // active.
  return (
    <ExplorableChart
      points={entries.map(({ label, value }) => ({ label, figures: [{ name, value }], x: 100, y: 50 }))}
      formatter={formatNumber}
      className="size-full"
    >
      {(active, select) =>
        type === "donut" ? (
          <svg
            aria-hidden
            viewBox={`${-outerRadius} ${-outerRadius} ${2 * outerRadius} ${2 * outerRadius}`}
            className="size-full"
          >
            {donutSlices(entries).map(({ index, color, path }) => (
              <path
                key={index}
                d={path}
                fill={color}
                className="stroke-2 stroke-surface"
                onPointerEnter={() => select(index)}
              />
            ))}
          </svg>
        ) : (
          <>
            <Bands count={values.length} horizontal={false} active={active} onEnter={select} />
            <AreaShape
              depths={values.map((value) => (isFlat ? 50 : 100 - percentOf(value)))}
              zero={isFlat ? 50 : 100 - percentOf(0)}
              start={0}
              step={100 / Math.max(values.length - 1, 1)}
              color={chartColor()}
              lineWidth={2}
            />
          </>
        )
      }
    </ExplorableChart>
  );
};
export default SparklineDrawing;

/** Each bar stands under what it counts, and its figure. */
const LabelledBars = ({ categories, values }: MetricChart) => {
  // The scale covers all values before they are split into rows. For 2 and 4 it ends at 4, and the
  // bars fill 50% and 100%; a scale for each row would hide the difference.
  const { percentOf } = valueScale(values, 2);
  return values.map((value, index) => (
    <div key={index} className="h-[29px] text-muted text-xs">
      <div className="flex justify-between gap-1">
        <span className="truncate" title={categories[index]}>
          {categories[index]}
        </span>
        <span className="tabular-nums">{formatNumber(value)}</span>
      </div>
      <div className="relative h-2.5">
        <Bars horizontal values={[value]} percentOf={percentOf} colors={[chartColor()]} />
      </div>
    </div>
  ));
};
