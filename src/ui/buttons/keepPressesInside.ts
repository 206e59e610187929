import type { SyntheticEvent } from "react";

/**
 * Ends the event's way through the components only. `stopPropagation` would hide it from the document as well, where
 * open menus wait for a press elsewhere and where plain links are followed.
 */
const endHere = (event: SyntheticEvent) => {
  event.isPropagationStopped = () => true;
};

/** For the element around controls that stand in a clickable row or card: using them never opens the row or card. */
export const keepPressesInside = {
  onClick: endHere,
  onMouseDown: endHere,
  onPointerDown: endHere,
  onTouchStart: endHere,
};
