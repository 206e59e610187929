import type { KeyboardEvent as ReactKeyboardEvent } from "react";
import { Bar, BarChart, CartesianGrid, RechartsThemeProvider, useChartWidth, XAxis, YAxis } from "recharts";
import { chartColor } from "../chartColors";
import type { ChartFormatter, ChartPoint } from "../chartTypes";
import { bareAxis, chartTheme } from "./chartTheme";
import { FigureTooltip } from "./FigureTooltip";
import { shortenedTo, slantedLabels } from "./slantedLabels";

type BarDrawingProps = { name: string; points: ChartPoint[]; formatter: ChartFormatter; horizontal: boolean };

/** Up to this many bars keep all their labels, even on a phone. */
const fewBars = 5;

const valueAxisWidth = 100;
const uprightLabelWidth = 100;

/** Upright and whole where each bar has the room; else slanted. */
const LabelAxis = ({ bars }: { bars: number }) => {
  const room = ((useChartWidth() ?? 0) - valueAxisWidth) / bars;
  const axis = { ...bareAxis, dataKey: "label" };
  if (room >= uprightLabelWidth)
    return <XAxis {...axis} interval={0} height={40} tick={{ ...bareAxis.tick, width: room - 8, maxLines: 2 }} />;
  if (bars > fewBars) return <XAxis {...axis} {...slantedLabels} />;
  return <XAxis {...axis} {...slantedLabels} interval={0} angle={-40} height={88} tickFormatter={shortenedTo(18)} />;
};

/** The package lets the arrows run upwards in a chart of lying bars. */
const arrowsGoDown = {
  onKeyDownCapture: (event: ReactKeyboardEvent) => {
    const key = { ArrowRight: "ArrowLeft", ArrowLeft: "ArrowRight" }[event.key];
    if (!key || !event.isTrusted) return;
    event.stopPropagation();
    event.target.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true }));
  },
};

/** Whole counts have no tick at a half. */
const hasDecimals = (points: ChartPoint[]) => !points.every(({ value }) => Number.isInteger(value));

const BarDrawing = ({ name, points, formatter, horizontal }: BarDrawingProps) => (
  <RechartsThemeProvider value={chartTheme}>
    <div className="size-full" {...(horizontal && arrowsGoDown)}>
      <BarChart
        responsive
        className="size-full"
        aria-label={name}
        data={points.map((point) => ({ ...point, fill: chartColor(point.tone) }))}
        layout={horizontal ? "vertical" : "horizontal"}
        barCategoryGap="26%"
        maxBarSize={56}
      >
        <CartesianGrid syncWithTicks vertical={horizontal} horizontal={!horizontal} />
        {horizontal ? (
          <>
            <XAxis
              {...bareAxis}
              type="number"
              // With more of them some would find no room on a phone, and the steps would be uneven.
              tickCount={3}
              interval="preserveStartEnd"
              allowDecimals={hasDecimals(points)}
              tickFormatter={formatter}
            />
            <YAxis
              {...bareAxis}
              type="category"
              dataKey="label"
              width="auto"
              tick={{ ...bareAxis.tick, width: 170, maxLines: 2 }}
            />
          </>
        ) : (
          <>
            <LabelAxis bars={points.length} />
            <YAxis {...bareAxis} width="auto" allowDecimals={hasDecimals(points)} tickFormatter={formatter} />
          </>
        )}
        <FigureTooltip formatter={formatter} />
        <Bar dataKey="value" name={name} fill={chartColor()} radius={4} animationDuration={420} />
      </BarChart>
    </div>
  </RechartsThemeProvider>
);
export default BarDrawing;
