type DragSteps = {
  onStart: (event: PointerEvent) => void;
  onMove: (event: PointerEvent) => void;
  /** The drop position, or null when the drag was cancelled. */
  onEnd: (event: PointerEvent | null) => void;
};

const startDistance = 8;
const touchDelay = 250;

/** A drop on the starting point must not also count as a click. */
const swallowNextClick = () => {
  const swallow = (event: Event) => event.stopPropagation();
  window.addEventListener("click", swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener("click", swallow, { capture: true }));
};

/** Tracks a press that may become a drag: after a move with a mouse, after a long press with a finger. */
export const followDrag = (press: PointerEvent, { onStart, onMove, onEnd }: DragSteps) => {
  const isTouch = press.pointerType === "touch";
  const following = new AbortController();
  let isDragging = false;

  const start = (event: PointerEvent) => {
    isDragging = true;
    onStart(event);
  };
  const restTimer = isTouch ? setTimeout(start, touchDelay, press) : undefined;
  const stop = (release: PointerEvent | null) => {
    following.abort();
    clearTimeout(restTimer);
    if (!isDragging) return;
    onEnd(release);
    swallowNextClick();
  };

  const { signal } = following;
  const follow = (event: PointerEvent) => {
    const hasMoved = Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) > startDistance;
    if (!isDragging && hasMoved) isTouch ? stop(null) : start(event);
    if (isDragging) onMove(event);
  };
  window.addEventListener("pointermove", follow, { signal });
  window.addEventListener("pointerup", stop, { signal });
  window.addEventListener("pointercancel", () => stop(null), { signal });
  window.addEventListener("keydown", ({ key }) => key === "Escape" && stop(null), { signal });
};
