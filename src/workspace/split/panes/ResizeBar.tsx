/*
 * Lets the pointer or the arrow keys move the border between panes. A drag goes through start,
 * move and end: the moves write the grid's style directly, and the ratio reaches storage and the
 * split state once the pointer is released. A key press settles its new ratio at once. Ratios are
 * percentages of the first track, kept within the limits of splitRatio.
 */
import { type KeyboardEvent, type PointerEvent, useRef } from "react";
import { changeSplit, readSplit } from "../state/splitHistory";
import { freezePageWidths } from "./freezePageWidths";
import { gridTracks } from "./splitGeometry";
import { clampRatio, highestRatio, lowestRatio, type SplitAxis, storeSplitRatio } from "./splitRatio";

/**
 * What differs between the two bars. The one between columns moves sideways but is itself a
 * vertical line, hence its orientation.
 */
const axes = {
  columns: {
    label: "Redimensionner les colonnes",
    orientation: "vertical",
    field: "ratio",
    tracks: "gridTemplateColumns",
    extent: "clientWidth",
    position: "clientX",
    steps: { ArrowLeft: -2, ArrowRight: 2 },
    look: "cursor-col-resize before:h-10 before:w-1",
  },
  rows: {
    label: "Redimensionner les lignes",
    orientation: "horizontal",
    field: "rowRatio",
    tracks: "gridTemplateRows",
    extent: "clientHeight",
    position: "clientY",
    steps: { ArrowUp: -2, ArrowDown: 2 },
    look: "cursor-row-resize before:h-1 before:w-10",
  },
} as const;

/**
 * A drag in progress: `from` and `startRatio` stay as they were at its start, and `ratio` follows
 * the pointer.
 */
type Pull = { panes: HTMLElement; from: number; startRatio: number; ratio: number; letGo: () => void };

/** The bar between panes. During a drag only the grid changes: no page renders again. */
export const ResizeBar = ({ axis, ratio, area }: { axis: SplitAxis; ratio: number; area: string }) => {
  const { label, orientation, field, tracks, extent, position, steps, look } = axes[axis];
  const pull = useRef<Pull | null>(null);

  // The stored ratio is the one that the next split view opens with.
  const settle = (settled: number) => {
    storeSplitRatio(axis, settled);
    changeSplit((split) => ({ ...split, [field]: settled }));
  };

  // Ignores a second pointer during a drag, and a grid without extent, by which `move` would
  // divide. Capturing the pointer keeps the moves coming when it leaves the narrow bar.
  const start = ({ currentTarget, pointerId, [position]: from }: PointerEvent<HTMLElement>) => {
    const panes = currentTarget.parentElement;
    if (pull.current || !panes?.[extent]) return;
    currentTarget.setPointerCapture(pointerId);
    pull.current = { panes, from, startRatio: ratio, ratio, letGo: freezePageWidths(panes) };
  };
  const move = ({ currentTarget, pointerId, [position]: to }: PointerEvent<HTMLElement>) => {
    if (!pull.current || !currentTarget.hasPointerCapture(pointerId)) return;
    const { panes, from, startRatio } = pull.current;
    // Counted from the start of the drag, so that clamping leaves no drift: in a grid 800 pixels
    // wide, 80 to the right turn 50 into 60, and 240 give 80, held at 70.
    pull.current.ratio = clampRatio(startRatio + ((to - from) / panes[extent]) * 100);
    panes.style[tracks] = gridTracks(pull.current.ratio);
    currentTarget.ariaValueNow = String(Math.round(pull.current.ratio));
  };
  // Runs whenever the capture is lost, thus also when the browser cancels the pointer, so the
  // pages never keep their frozen widths.
  const end = () => {
    if (!pull.current) return;
    pull.current.letGo();
    settle(pull.current.ratio);
    pull.current = null;
  };

  const step = (event: KeyboardEvent) => {
    const [, change] = Object.entries(steps).find(([key]) => key === event.key) ?? [];
    if (!change) return;
    event.preventDefault();
    // Reads the current state first, as the prop is no newer than the last render. From 69, a step
    // of 2 stops at 70.
    settle(clampRatio((readSplit()?.[field] ?? ratio) + change));
  };

  return (
    // biome-ignore lint/a11y/useSemanticElements: a rule can't be moved.
    <div
      role="separator"
      tabIndex={0}
      aria-label={label}
      aria-orientation={orientation}
      aria-valuemin={lowestRatio}
      aria-valuemax={highestRatio}
      aria-valuenow={ratio}
      style={{ gridArea: area }}
      className={`grid touch-none select-none place-items-center rounded-control before:rounded-full before:bg-line hover:before:bg-accent focus-visible:before:bg-accent ${look}`}
      onPointerDown={start}
      onPointerMove={move}
      onLostPointerCapture={end}
      onKeyDown={step}
    />
  );
};
