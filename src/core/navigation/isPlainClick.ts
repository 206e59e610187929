import type { MouseEvent } from "react";

/** A press that follows a link here, not in another tab or window, and that nobody answered yet. */
export const isPlainClick = (event: MouseEvent) =>
  !event.defaultPrevented && event.button === 0 && !event.metaKey && !event.ctrlKey && !event.shiftKey && !event.altKey;
