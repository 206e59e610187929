/*
 * Draws series as tinted areas over one axis. The values of all series go through a single scale,
 * whose ticks go to the plot and whose percentages place the lines and dots. The plot holds the
 * active category and hands it to the drawing, which enlarges the dots there. Full names serve the
 * tooltip and short ones stand below the chart, so both lists must follow the same order.
 */
import { withColors } from "../chartColors";
import type { ChartFormatter, ChartSeries } from "../chartTypes";
import { AreaShape } from "./AreaShape";
import { ChartLegend } from "./ChartLegend";
import { isLabelled } from "./isLabelled";
import { Plot } from "./Plot";
import { valueScale } from "./valueScale";

type AreaDrawingProps = {
  categories: string[];
  shortCategories: string[];
  series: ChartSeries[];
  formatter: ChartFormatter;
};

const AreaDrawing = ({ categories, shortCategories, series, formatter }: AreaDrawingProps) => {
  // One scale for all series keeps their heights comparable; a scale for each would need an axis
  // for each.
  const { ticks, percentOf } = valueScale(
    series.flatMap(({ data }) => data),
    4,
  );
  // Points stand in the middle of their bands: with 4 categories the step is 25, and the dots are
  // at 12.5, 37.5, 62.5 and 87.5 percent.
  const step = 100 / categories.length;
  // SVG counts downwards from the top, so the highest tick has depth 0 and the lowest 100.
  const depthOf = (value: number) => 100 - percentOf(value);
  // Lines and legend read the same coloured entries, so their colours can't drift apart.
  const drawn = withColors(series);
  return (
    <div className="flex size-full flex-col gap-2">
      <Plot
        name={series.map(({ name }) => name).join(", ")}
        categories={categories}
        series={series}
        ticks={ticks}
        formatter={formatter}
        labels={<SparseLabels labels={shortCategories} />}
      >
        {(active) => (
          <svg aria-hidden className="pointer-events-none absolute inset-0 size-full overflow-visible">
            {drawn.map(({ name, data, color }) => (
              <g key={name} fill={color}>
                <AreaShape
                  depths={data.map(depthOf)}
                  zero={depthOf(0)}
                  start={step / 2}
                  step={step}
                  color={color}
                  lineWidth={3}
                  hidesZeros
                />
                {data.map(
                  (value, index) =>
                    (value !== 0 || index === active) && (
                      <circle
                        key={index}
                        cx={`${(index + 0.5) * step}%`}
                        cy={`${depthOf(value)}%`}
                        r={index === active ? 6 : 3}
                      />
                    ),
                )}
              </g>
            ))}
          </svg>
        )}
      </Plot>
      <ChartLegend entries={drawn} />
    </div>
  );
};
export default AreaDrawing;

/** As many labels as find room: on a phone, in half a desk, across a whole one. */
const SparseLabels = ({ labels }: { labels: string[] }) => (
  <div aria-hidden className="flex h-8 justify-around">
    {labels.map((label, index) => {
      // Of 12 labels with room for 4, every third stays, counted back from the last: indexes 2, 5,
      // 8 and 11. Hidden ones keep their place, so the others remain under their points.
      const isHidden = (most: number) => !isLabelled(index, labels.length, most);
      return (
        <span
          key={index}
          className={`flex w-0 justify-center ${isHidden(4) ? "@max-[400px]:invisible" : ""} ${isHidden(6) ? "@min-[400px]:@max-[800px]:invisible" : ""} ${isHidden(12) ? "@min-[800px]:invisible" : ""}`}
        >
          <span className="line-clamp-2 w-18 shrink-0 text-center">{label}</span>
        </span>
      );
    })}
  </div>
);
