import { type NumericRange, valueAtRatio } from "./numericRange";

/** Each value lays the document out again: some 30 a second follow a finger well enough. */
const handOverGapMs = 32;

type SliderDrag = {
  press: Pick<PointerEvent, "pointerId" | "clientX">;
  track: Pick<DOMRect, "left" | "width">;
  range: NumericRange;
  onValue: (value: number) => void;
};

/** Ends the drag in progress. There is at most one on the page. */
let endActiveDrag: (() => void) | null = null;

export const isSliderDragged = () => endActiveDrag !== null;

/** Follows the pointer until it is released. The first and the last value are handed over without waiting. */
export const startSliderDrag = ({ press, track, range, onValue }: SliderDrag) => {
  endActiveDrag?.();
  const valueAt = (x: number) => valueAtRatio((x - track.left) / track.width, range);
  const listening = new AbortController();
  const { style } = document.body;
  const { userSelect } = style;
  let pending: number | null = valueAt(press.clientX);
  let frame: number | null = null;
  let handedOverAt = 0;

  const handOver = () => {
    if (pending !== null) onValue(pending);
    pending = null;
    handedOverAt = performance.now();
  };
  const onFrame = () => {
    frame = null;
    if (performance.now() - handedOverAt < handOverGapMs) frame = requestAnimationFrame(onFrame);
    else handOver();
  };
  const end = () => {
    if (frame !== null) cancelAnimationFrame(frame);
    listening.abort();
    style.userSelect = userSelect;
    endActiveDrag = null;
    handOver();
  };
  const onPointer = (event: PointerEvent) => {
    if (event.pointerId !== press.pointerId) return;
    if (event.type !== "pointercancel") pending = valueAt(event.clientX);
    if (event.type !== "pointermove") return end();
    event.preventDefault();
    frame ??= requestAnimationFrame(onFrame);
  };

  endActiveDrag = end;
  style.userSelect = "none";
  for (const type of ["pointermove", "pointerup", "pointercancel"] as const)
    window.addEventListener(type, onPointer, { signal: listening.signal });
  window.addEventListener("blur", end, { signal: listening.signal });
  handOver();
};
