/*
 * Places bars by percentages of the box around them, which must span the same axis as `percentOf`.
 * Colours repeat when there are fewer than bars, so a list of one colours them all.
 */
import type { valueScale } from "./valueScale";

type BarsProps = Pick<ReturnType<typeof valueScale>, "percentOf"> & {
  values: number[];
  /** Of each bar, or one for all. */
  colors: (string | undefined)[];
  horizontal: boolean;
};

/** A bar from the line of 0 in the middle of each category's band. */
export const Bars = ({ values, percentOf, colors, horizontal }: BarsProps) => (
  <div className={`pointer-events-none absolute inset-0 flex ${horizontal ? "flex-col" : ""}`}>
    {values.map((value, index) => {
      // A negative bar starts at its value and ends at 0. On an axis from -40 to 40, -20 starts at
      // 25% and is 75 - 50 = 25% long.
      const start = `${percentOf(Math.min(0, value))}%`;
      const length = `${percentOf(Math.abs(value)) - percentOf(0)}%`;
      return (
        <div key={index} className="relative flex-1">
          <div
            className={`absolute m-auto rounded-sm forced-color-adjust-none [print-color-adjust:exact] ${horizontal ? "inset-y-[26%] max-h-14" : "inset-x-[26%] max-w-14"}`}
            style={{
              backgroundColor: colors[index % colors.length],
              ...(horizontal ? { left: start, width: length } : { bottom: start, height: length }),
            }}
          />
        </div>
      );
    })}
  </div>
);
