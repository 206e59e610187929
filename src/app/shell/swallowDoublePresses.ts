/** The second press of a double one comes sooner than anybody could read, and press, what has come up. */
const doublePressMs = 400;
/** Two quick presses of one finger are hardly further apart, in pixels. */
const samePlace = 20;
/** Behind a list lie the next fields, which a quick person fills: only the very same place tells a double press. */
const samePlaceInList = 6;

/**
 * When a press closes its menu or its dialog, the second one of a double press would fall on whatever lies behind. It
 * does nothing.
 */
export const swallowDoublePresses = () => {
  /** The last press in a panel. On a slow phone, the finger is back before the page shows without it: `shownAt`. */
  let last: { panel: Element; clientX: number; clientY: number; shownAt: number } | null = null;

  const remember = ({ target, clientX, clientY }: MouseEvent) => {
    const panel = target instanceof Element && target.closest("[role=menu], [role=dialog], [role=listbox]");
    const press = panel ? { panel, clientX, clientY, shownAt: Number.POSITIVE_INFINITY } : null;
    last = press;
    requestAnimationFrame((now) => {
      if (press) press.shownAt = now;
    });
  };
  const isSecond = ({ timeStamp, clientX, clientY }: MouseEvent) =>
    last !== null &&
    timeStamp - last.shownAt < doublePressMs &&
    Math.hypot(clientX - last.clientX, clientY - last.clientY) <
      (last.panel.matches("[role=listbox]") ? samePlaceInList : samePlace) &&
    !last.panel.checkVisibility();

  const check = (event: MouseEvent) => {
    // A click from the keyboard or from code has no place.
    if (event.detail === 0) return;
    if (isSecond(event)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (event.type === "click") remember(event);
  };

  const listening = new AbortController();
  // With `mousedown`, or the field behind would take the focus and raise a phone's keyboard.
  for (const type of ["mousedown", "click"] as const)
    window.addEventListener(type, check, { capture: true, signal: listening.signal });
  return () => listening.abort();
};
