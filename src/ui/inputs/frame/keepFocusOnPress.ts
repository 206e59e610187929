import type { MouseEvent } from "react";

/**
 * For what stands beside a field and is pressed while somebody types: the focus stays in the field. Where nothing has the
 * focus yet the pressed button takes it, so that a dialog which it opens can give it back.
 */
export const keepFocusOnPress = {
  onMouseDown: (event: MouseEvent) => {
    if (document.activeElement !== document.body) event.preventDefault();
  },
};
