/*
 * Draws shares as a ring with percentages around it and a legend below. Coloured entries become
 * slices, and the slices become both the paths and the points of the tooltip. Empty entries have
 * no slice but keep their line in the legend, with their figure.
 */
import { withColors } from "../chartColors";
import type { ChartFormatter, ChartPoint } from "../chartTypes";
import { ChartLegend } from "./ChartLegend";
import { donutSlices, outerRadius, pointAt } from "./donutSlices";
import { ExplorableChart } from "./ExplorableChart";

type DonutDrawingProps = { points: ChartPoint[]; formatter: ChartFormatter };

/** With room for the labels beside the ring. */
const [width, height] = [240, 220];

/** Below it, the labels of neighbouring shares would lie on each other. */
const smallestLabelledShare = 0.04;

/** Beside the ring: under it, the label of a slice of more than half would read as a part of the legend. */
const labelPlace = (share: number, middle: number) => {
  // A slice of 60% that comes first has its middle at 0.3 and is labelled at 0.25, to the right;
  // one that follows a slice of 40% has it at 0.7 and is labelled at 0.75, to the left.
  if (share <= 0.5) return middle;
  return middle < 0.5 ? 0.25 : 0.75;
};

const DonutDrawing = ({ points, formatter }: DonutDrawingProps) => {
  const entries = withColors(points).map(({ label, ...point }) => ({ ...point, name: label }));
  const slices = donutSlices(entries);
  // Built from the slices, not the entries: the index passed to `select` counts slices, and an
  // empty entry would shift it.
  const explored = slices.map(({ name, value, middle }) => {
    // Offsets from the centre become percentages of the box. A middle of 0.25 gives 80 and 0, so x
    // is 50 + 8000 / 240, about 83.3, and y is 50.
    const [x, y] = pointAt(middle, outerRadius);
    return { figures: [{ name, value }], x: 50 + (x * 100) / width, y: 50 + (y * 100) / height };
  });
  return (
    <div className="flex size-full flex-col items-center gap-2">
      <ExplorableChart
        name="Répartition"
        points={explored}
        formatter={formatter}
        className="aspect-[240/220] min-h-0 max-w-full flex-1"
      >
        {(active, select) => (
          <svg aria-hidden viewBox={`${-width / 2} ${-height / 2} ${width} ${height}`} className="size-full">
            {slices.map(({ color, share, middle, path }, index) => {
              // Labels are centred 100 units from the middle, which leaves 10 to the upper and
              // lower edges of the view box.
              const [x, y] = pointAt(labelPlace(share, middle), outerRadius + 20);
              return (
                <g key={index}>
                  <path
                    d={path}
                    fill={color}
                    opacity={index === active ? 0.8 : 1}
                    className="stroke-[3px] stroke-surface"
                    onPointerEnter={() => select(index)}
                  />
                  {share >= smallestLabelledShare && (
                    <text
                      x={x}
                      y={y}
                      textAnchor="middle"
                      dominantBaseline="central"
                      className="fill-ink font-semibold text-xs"
                    >
                      {Math.round(share * 100)} %
                    </text>
                  )}
                </g>
              );
            })}
          </svg>
        )}
      </ExplorableChart>
      <ChartLegend
        entries={entries.map(({ name, value, color }) => ({ name: `${name} : ${formatter(value)}`, color }))}
      />
    </div>
  );
};
export default DonutDrawing;
