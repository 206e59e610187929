import type { SyntheticEvent } from "react";

/**
 * Stops propagation in React's tree only. `stopPropagation` would hide the event from the document as well, where
 * open menus listen for outside clicks and plain links are intercepted.
 */
const endHere = (event: SyntheticEvent) => {
  event.isPropagationStopped = () => true;
};

/** Props for a wrapper of controls inside a clickable row or card: their clicks don't reach it. */
export const keepPressesInside = {
  onClick: endHere,
  onMouseDown: endHere,
  onPointerDown: endHere,
  onTouchStart: endHere,
};
