import { clamp } from "@/core/values/clamp";

/** The logical size of the drawing surface, in which all coordinates are counted. */
export const signatureSize = { width: 900, height: 300 };

const minimumPointDistance = 1.5;
const eraserRadius = 20;

type Position = { x: number; y: number };

export type SignaturePoint = Position & { pressure: number; timestamp: number; pointerType: "mouse" | "touch" | "pen" };
export type SignatureStroke = { id: string; color: string; size: number; points: SignaturePoint[] };
export type SignatureDrawing = { version: 1; width: number; height: number; strokes: SignatureStroke[] };

export type Pen = { tool: "pen" | "eraser"; size: number; color: string };

/** The strokes, oldest first, and the lists of strokes that redo brings back, the next one last. */
export type StrokeHistory = { strokes: SignatureStroke[]; redoStack: SignatureStroke[][] };

const distance = (from: Position, to: Position) => Math.hypot(to.x - from.x, to.y - from.y);

type PointerSample = Pick<PointerEvent, "pointerType" | "pressure" | "timeStamp">;

/** A pen gives its own pressure; for a finger or a mouse, the faster it moves, the thinner the line. */
export const capturePoint = (position: Position, event: PointerSample, previous?: SignaturePoint): SignaturePoint => {
  const pointerType = event.pointerType === "pen" || event.pointerType === "touch" ? event.pointerType : "mouse";
  const speed = previous ? (distance(previous, position) / Math.max(1, event.timeStamp - previous.timestamp)) * 16 : 0;
  const pressure =
    pointerType === "pen" && event.pressure > 0
      ? clamp(event.pressure, 0.05, 1)
      : clamp(1 - Math.min(0.84, speed / 44), 0.14, 0.92);
  return { ...position, pressure, timestamp: event.timeStamp, pointerType };
};

export const isFarEnough = (previous: Position, point: Position) => distance(previous, point) >= minimumPointDistance;

export const addStroke = ({ strokes }: StrokeHistory, stroke: SignatureStroke): StrokeHistory => ({
  strokes: [...strokes, stroke],
  redoStack: [],
});

export const extendStroke = (history: StrokeHistory, id: string, point: SignaturePoint): StrokeHistory => ({
  ...history,
  strokes: history.strokes.map((stroke) =>
    stroke.id === id ? { ...stroke, points: [...stroke.points, point] } : stroke,
  ),
});

const distanceToSegment = (point: Position, start: Position, end: Position) => {
  const [dx, dy] = [end.x - start.x, end.y - start.y];
  const along = clamp(((point.x - start.x) * dx + (point.y - start.y) * dy) / (dx * dx + dy * dy || 1), 0, 1);
  return distance(point, { x: start.x + along * dx, y: start.y + along * dy });
};

/** Removes the oldest stroke under the eraser, whole. */
export const eraseAt = (history: StrokeHistory, position: Position): StrokeHistory => {
  const hit = history.strokes.find(({ points }) =>
    points.some((start, index) => distanceToSegment(position, start, points[index + 1] ?? start) <= eraserRadius),
  );
  return hit ? { strokes: history.strokes.filter((stroke) => stroke !== hit), redoStack: [] } : history;
};

/** Drops the newest stroke; it never brings back an erased one. */
export const undo = ({ strokes, redoStack }: StrokeHistory): StrokeHistory => ({
  strokes: strokes.slice(0, -1),
  redoStack: [...redoStack, strokes],
});

export const redo = ({ strokes, redoStack }: StrokeHistory): StrokeHistory => ({
  strokes: redoStack.at(-1) ?? strokes,
  redoStack: redoStack.slice(0, -1),
});

export const clear = ({ strokes, redoStack }: StrokeHistory): StrokeHistory => ({
  strokes: [],
  redoStack: [...redoStack, strokes],
});
