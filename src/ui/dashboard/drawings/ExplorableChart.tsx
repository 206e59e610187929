import { type KeyboardEvent, type ReactNode, useState } from "react";
import type { ChartFormatter } from "../chartTypes";

type ExplorablePoint = {
  label?: string;
  figures: { name: string; value: number }[];
  /** Where its figures are shown, in percent of the width and the height. */
  x: number;
  y: number;
};

type ExplorableChartProps = {
  /** For the keyboard; without it, the chart answers the pointer alone. */
  name?: string;
  points: ExplorablePoint[];
  formatter: ChartFormatter;
  className?: string;
  /** The drawing; it calls `select` when the pointer enters a point. */
  children: (active: number | null, select: (index: number) => void) => ReactNode;
};

/** A drawing that shows the figures of the point under the pointer, or of the one that the arrow keys have reached. */
export const ExplorableChart = ({ name, points, formatter, className = "", children }: ExplorableChartProps) => {
  const [active, setActive] = useState<number | null>(null);
  const point = active === null ? undefined : points[active];
  const texts = point?.figures.map((figure) => `${figure.name} : ${formatter(figure.value)}`) ?? [];

  const step = (event: KeyboardEvent) => {
    const by = { ArrowLeft: -1, ArrowRight: 1 }[event.key];
    if (!by) return;
    event.preventDefault();
    setActive(Math.min(Math.max((active ?? -1) + by, 0), points.length - 1));
  };
  const keyboard = name && {
    role: "slider",
    tabIndex: 0,
    "aria-label": name,
    "aria-valuemax": points.length - 1,
    "aria-valuenow": active ?? 0,
    "aria-valuetext": [point?.label ?? [], texts].flat().join(", "),
    onKeyDown: step,
    // A press has chosen its point already.
    onFocus: () => setActive((current) => current ?? 0),
    onBlur: () => setActive(null),
  };
  return (
    <div
      {...keyboard}
      className={`relative ${className}`}
      // Where a blur will hide them, the figures stay when a finger is lifted.
      onPointerLeave={({ pointerType }) => (pointerType === "mouse" || !name) && setActive(null)}
      // The finger scrolls the page.
      onPointerCancel={() => setActive(null)}
    >
      {children(active, setActive)}
      {point && (
        <div
          className="pointer-events-none absolute z-1 m-3 rounded-control border border-line bg-raised px-3 py-2 text-ink text-xs shadow-float"
          // Where there is more room.
          style={{
            ...(point.x > 50 ? { right: `${100 - point.x}%` } : { left: `${point.x}%` }),
            ...(point.y > 50 ? { bottom: `${100 - point.y}%` } : { top: `${point.y}%` }),
          }}
        >
          {point.label && <strong className="font-semibold">{point.label}</strong>}
          {texts.map((text) => (
            <div key={text}>{text}</div>
          ))}
        </div>
      )}
    </div>
  );
};
