import type { MouseEvent } from "react";

/**
 * Props for a button beside a field: pressing it leaves the focus in the field. Where nothing has the
 * focus yet the pressed button takes it, so that a dialog which it opens can give it back.
 */
export const keepFocusOnPress = {
  onMouseDown: (event: MouseEvent) => {
    if (document.activeElement !== document.body) event.preventDefault();
  },
};
