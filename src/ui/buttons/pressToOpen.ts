import type { KeyboardEvent, MouseEvent } from "react";

const controls = "a, button, input, select, textarea, label, [role=button]";

const isPressOnItself = ({ target, currentTarget }: MouseEvent) =>
  target instanceof Element && target.closest(controls) === currentTarget;

/**
 * Makes a row or a card open what it shows: on a click anywhere but on the controls inside it, and on Enter or the space
 * bar while it has the focus itself. Events of dialogs that were opened from inside come here too, and do nothing.
 */
export const pressToOpen = (open: () => void) => ({
  role: "button",
  tabIndex: 0,
  onClick: (event: MouseEvent) => {
    if (isPressOnItself(event)) open();
  },
  onKeyDown: (event: KeyboardEvent) => {
    if (event.target !== event.currentTarget || !["Enter", " "].includes(event.key)) return;
    event.preventDefault();
    open();
  },
});
