import { createStore } from "@/core/session/createStore";
import { normalizeSectionKey, type SectionKey } from "@/documents/records/sectionKeys";
import { scrollingAreaOf } from "@/ui/scrollingAreaOf";

const longPressMs = 380;
/** A finger that has moved further than this before the long press is scrolling. */
const scrollTolerance = 8;
const scrollEdge = 80;
const maxScrollStep = 40;

const rowSelector = '[data-dnd-role="section-item"]';
const listSelector = "[data-dnd]";
const controlSelector = "button, input, select, textarea, a, [data-no-drag]";

export type SectionDragState = {
  active: boolean;
  sec: SectionKey | null;
  /** The id of the list under the finger. */
  targetType: string | null;
  /** The row of that list before which the section would go. */
  overIndex: number;
  x: number;
  y: number;
  placeholderHeight: number;
};

export const initialSectionDragState: SectionDragState = {
  active: false,
  sec: null,
  targetType: null,
  overIndex: -1,
  x: 0,
  y: 0,
  placeholderHeight: 0,
};

declare global {
  interface Window {
    /** The state of the touch drag, for scripts outside the panel. */
    __cv_dnd_ref?: { current: SectionDragState };
  }
}

export type SectionTouchDrag = ReturnType<typeof createSectionTouchDrag>;

type SectionTouchGesture = { row: HTMLElement; sec: SectionKey; startY: number; timer: number; isHeld: boolean };

/** Moves a section by a long press on its row, and leaves any shorter touch to scroll the page. */
export const createSectionTouchDrag = () => {
  const store = createStore(initialSectionDragState);
  const setState = (state: SectionDragState) => {
    window.__cv_dnd_ref ??= { current: state };
    window.__cv_dnd_ref.current = state;
    store.set(state);
  };

  /** Listens inside `root`, and returns the function that stops. */
  const attach = (root: HTMLElement, onDrop: (sec: SectionKey, listId: string, index: number) => void) => {
    let gesture: SectionTouchGesture | null = null;
    let frame: number | null = null;

    const follow = (x: number, y: number) => {
      if (!gesture) return;
      const target = findDropTarget(root, x, y);
      setState({
        active: true,
        sec: gesture.sec,
        targetType: target?.dataset.dnd ?? null,
        overIndex: target ? dropIndexAt(target, y) : -1,
        x,
        y,
        placeholderHeight: gesture.row.offsetHeight,
      });
    };
    const scrollEachFrame = () => {
      const { x, y } = store.get();
      // The rows pass under a finger that rests.
      if (scrollNearEdge(root, y)) follow(x, y);
      frame = requestAnimationFrame(scrollEachFrame);
    };
    const reset = () => {
      clearTimeout(gesture?.timer);
      gesture?.row.removeAttribute("data-held");
      if (frame !== null) cancelAnimationFrame(frame);
      gesture = null;
      frame = null;
      setState(initialSectionDragState);
    };

    const onStart = ({ target, touches: [touch] }: TouchEvent) => {
      if (gesture || !touch || !(target instanceof Element) || target.closest(controlSelector)) return;
      const row = target.closest<HTMLElement>(rowSelector);
      const sec = normalizeSectionKey(row?.dataset.sectionKey);
      if (!row || !sec) return;
      const hold = () => {
        if (gesture) gesture.isHeld = true;
        row.setAttribute("data-held", "");
      };
      gesture = { row, sec, startY: touch.clientY, timer: window.setTimeout(hold, longPressMs), isHeld: false };
    };
    const onMove = (event: TouchEvent) => {
      const [touch] = event.touches;
      if (!gesture || !touch) return;
      if (!gesture.isHeld) {
        if (Math.abs(touch.clientY - gesture.startY) > scrollTolerance) reset();
        return;
      }
      event.preventDefault();
      event.stopPropagation();
      follow(touch.clientX, touch.clientY);
      frame ??= requestAnimationFrame(scrollEachFrame);
    };
    const onEnd = () => {
      const { sec, targetType, overIndex } = store.get();
      reset();
      if (sec && targetType) onDrop(sec, targetType, overIndex);
    };

    const listening = new AbortController();
    const { signal } = listening;
    root.addEventListener("touchstart", onStart, { signal, passive: true });
    // In place before the touch starts: a listener added later could no longer prevent the scroll.
    root.addEventListener("touchmove", onMove, { signal, passive: false });
    root.addEventListener("touchend", onEnd, { signal });
    root.addEventListener("touchcancel", onEnd, { signal });
    // Android answers a long press with a menu, which would cancel the touch.
    root.addEventListener("contextmenu", (event) => gesture && event.preventDefault(), { signal });
    return () => {
      listening.abort();
      reset();
    };
  };

  return { store, attach };
};

/** The list under the point, else the nearest one. */
const findDropTarget = (root: HTMLElement, x: number, y: number) => {
  const hit = document.elementFromPoint(x, y)?.closest<HTMLElement>(listSelector);
  if (hit && root.contains(hit)) return hit;
  const distanceTo = (target: Element) => {
    const { top, bottom, left, width } = target.getBoundingClientRect();
    return 2 * Math.max(0, top - y, y - bottom) + Math.abs(x - left - width / 2);
  };
  return [...root.querySelectorAll<HTMLElement>(listSelector)].sort((a, b) => distanceTo(a) - distanceTo(b))[0];
};

/** The placeholder is not counted: it would push the drop one row too far. */
const dropIndexAt = (list: Element, y: number) =>
  [...list.querySelectorAll(rowSelector)].filter((row) => {
    const { top, height } = row.getBoundingClientRect();
    return top + height / 2 <= y;
  }).length;

/** Pixels a frame, negative upwards: the nearer the finger is to an edge of the area, the faster. */
export const autoScrollStep = (y: number, { top, bottom }: { top: number; bottom: number }) => {
  const speed = (distance: number) =>
    distance >= 0 && distance < scrollEdge ? Math.round(((scrollEdge - distance) / scrollEdge) * maxScrollStep) : 0;
  return -speed(y - top) || speed(bottom - y);
};

const scrollNearEdge = (root: HTMLElement, y: number) => {
  const area = scrollingAreaOf(root);
  const { top = 0, bottom = window.innerHeight } = area?.getBoundingClientRect() ?? {};
  const step = autoScrollStep(y, { top: Math.max(0, top), bottom: Math.min(window.innerHeight, bottom) });
  if (step !== 0) (area ?? window).scrollBy({ top: step, behavior: "instant" });
  return step !== 0;
};
