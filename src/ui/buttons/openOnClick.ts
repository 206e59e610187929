import type { MouseEvent } from "react";

const controls = "a, button, input, select, textarea, label, [role=button]";

/**
 * The props of a row or a card that opens its record; the keyboard uses the button in its title. Clicks on the
 * controls inside it are ignored, and so are those that React bubbles up from a dialog's portal.
 */
export const openOnClick = (open: () => void) => ({
  onClick: ({ target, currentTarget }: MouseEvent) => {
    if (!(target instanceof Element) || !currentTarget.contains(target)) return;
    if (!currentTarget.contains(target.closest(controls))) open();
  },
});
