/*
 * Follows one pointer at a time and turns its path into changes of the stroke history, which the
 * parent holds and gives back as strokes to paint. Points are stored in units of the full sheet,
 * and the stage is scaled to the width available, so a drawing survives a resize. A gesture runs
 * from `start` through `move` to `end`, and a ref carries its pointer, stroke and last point
 * between them.
 */
import type { Stage as KonvaStage } from "konva/lib/Stage";
import { memo, type PointerEvent, type Ref, useLayoutEffect, useRef, useState } from "react";
import { Layer, Shape, Stage } from "react-konva/lib/ReactKonvaCore";
import { clamp } from "@/core/values/clamp";
import {
  addStroke,
  capturePoint,
  eraseAt,
  extendStroke,
  isFarEnough,
  type Pen,
  type SignaturePoint,
  type SignatureStroke,
  type StrokeHistory,
  signatureSize,
} from "./signatureDrawing";
import { strokePath } from "./strokePath";

/**
 * In a narrower container the sheet keeps this width and overflows.
 */
const narrowestWidth = 280;

type SignatureSurfaceProps = {
  stageRef: Ref<KonvaStage>;
  strokes: SignatureStroke[];
  pen: Pen;
  disabled: boolean;
  /**
   * Takes an update function rather than a new history, since several moves can arrive before the
   * next render and each must build on the one before.
   */
  onChange: (update: (history: StrokeHistory) => StrokeHistory) => void;
  /** The sheet may move on the page then, and not before. */
  onStrokeEnd: () => void;
};

/** The sheet on which a finger, a pen or a mouse draws and erases. */
export const SignatureSurface = ({
  stageRef,
  strokes,
  pen,
  disabled,
  onChange,
  onStrokeEnd,
}: SignatureSurfaceProps) => {
  // The outer element is measured because the inner one takes its width from the stage, which
  // would make the measure depend on itself.
  const container = useRef<HTMLDivElement>(null);
  const [width, setWidth] = useState(signatureSize.width);
  const scale = width / signatureSize.width;
  /** The pointer being followed. It has no stroke when it erases. */
  const gesture = useRef<{ pointerId: number; strokeId: string | null; last: SignaturePoint }>(null);

  useLayoutEffect(() => {
    const element = container.current;
    if (!element) return;
    const measure = () => setWidth(clamp(element.clientWidth, narrowestWidth, signatureSize.width));
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    // Measured at once as well, so that the first paint already has the right width instead of the
    // full one.
    measure();
    return () => observer.disconnect();
  }, []);

  const readPoint = (event: PointerEvent, previous?: SignaturePoint) => {
    const box = event.currentTarget.getBoundingClientRect();
    // Taken from the box as displayed, so it also holds under a CSS transform. With a box 300 wide
    // starting at 20, a pointer at 170 lands at 150 / 300, the middle of the sheet.
    const shownScale = box.width / signatureSize.width;
    const position = { x: (event.clientX - box.left) / shownScale, y: (event.clientY - box.top) / shownScale };
    return capturePoint(position, event, previous);
  };

  const start = (event: PointerEvent) => {
    // Button 0 is the left mouse button, a finger's contact or the tip of a pen.
    if (disabled || event.button !== 0) return;
    event.preventDefault();
    // Captured, so that a release outside the sheet still ends the stroke.
    event.currentTarget.setPointerCapture(event.pointerId);
    // Read before `onChange`, because the update may run later, when the event has lost its
    // `currentTarget`.
    const point = readPoint(event);
    // The id also fixes the tool for the whole gesture: `move` looks at it and not at the pen.
    const strokeId = pen.tool === "pen" ? crypto.randomUUID() : null;
    gesture.current = { pointerId: event.pointerId, strokeId, last: point };
    onChange((history) =>
      strokeId
        ? addStroke(history, { id: strokeId, color: pen.color, size: pen.size, points: [point] })
        : eraseAt(history, point),
    );
  };
  const move = (event: PointerEvent) => {
    // Also stops here when the mouse merely passes over with no gesture under way.
    if (gesture.current?.pointerId !== event.pointerId) return;
    const { strokeId, last } = gesture.current;
    const point = readPoint(event, last);
    // A point that is too close is dropped and `last` stays, so small slow moves add up until one
    // counts.
    if (!isFarEnough(last, point)) return;
    gesture.current.last = point;
    onChange((history) => (strokeId ? extendStroke(history, strokeId, point) : eraseAt(history, point)));
  };
  // Serves a release and a cancellation alike: what has been drawn so far is kept, and no last
  // point is added.
  const end = (event: PointerEvent) => {
    if (gesture.current?.pointerId !== event.pointerId) return;
    gesture.current = null;
    onStrokeEnd();
  };

  return (
    <div ref={container}>
      <div
        role="img"
        aria-label="Zone de signature"
        onPointerDown={start}
        onPointerMove={move}
        onPointerUp={end}
        onPointerCancel={end}
        className={`w-fit touch-none select-none overflow-hidden rounded-card bg-paper ring-1 ring-field-line ${pen.tool === "pen" ? "cursor-crosshair" : "cursor-cell"}`}
      >
        <Stage ref={stageRef} width={width} height={signatureSize.height * scale} scaleX={scale} scaleY={scale}>
          <Layer listening={false}>
            {strokes.map((stroke) => (
              <StrokeShape key={stroke.id} stroke={stroke} />
            ))}
          </Layer>
        </Stage>
      </div>
    </div>
  );
};

/** Memoised, so that a move computes only the outline of the stroke being drawn. */
const StrokeShape = memo(({ stroke }: { stroke: SignatureStroke }) => {
  // The path is the outline of the stroke, so it is filled below rather than stroked. Konva can
  // repaint with the same path without computing it again.
  const path = new Path2D(strokePath(stroke));
  return (
    <Shape
      sceneFunc={(context) => {
        context.fillStyle = stroke.color;
        context.fill(path);
      }}
    />
  );
});
