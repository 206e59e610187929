import type { FocusEvent, MouseEvent } from "react";

/** For a field whose next text replaces the one that stands there, also if it has the focus already. */
export const selectOnPress = {
  onFocus: ({ currentTarget }: FocusEvent<HTMLInputElement>) => currentTarget.select(),
  onMouseDown: (event: MouseEvent<HTMLInputElement>) => {
    const { currentTarget: field } = event;
    if (document.activeElement !== field) return;
    // The browser would place the caret.
    event.preventDefault();
    field.select();
  },
  // Or drop the selection.
  onMouseUp: (event: MouseEvent) => event.preventDefault(),
};
