import type { FocusEvent, KeyboardEvent } from "react";
import { isLetterKey } from "../options/findByLetters";

const isBefore = (one: Node, other: Node) => one.compareDocumentPosition(other) === Node.DOCUMENT_POSITION_FOLLOWING;

/** Whether the focus has come to a button on its way down the form, and nothing was pressed there. */
let isPassing = false;

/** Props around the buttons of a field, to which Tab comes after it: who types on there without looking means the next field. */
export const typeInNextField = {
  onFocus: ({ relatedTarget, target, currentTarget: buttons }: FocusEvent) => {
    // Back from another window, it is where it was.
    if (relatedTarget) isPassing = buttons.contains(target) && isBefore(relatedTarget, buttons);
  },
  onClick: () => {
    isPassing = false;
  },
  onKeyDown: (event: KeyboardEvent) => {
    if (!isPassing || !isLetterKey(event) || event.key === " ") return;
    const { currentTarget: buttons } = event;
    // Not those of another pane, or of a chat beside the page.
    const fields = buttons
      .closest("form, section")
      ?.querySelectorAll<HTMLElement>(":is(input, textarea, [role=combobox]):enabled");
    const next = [...(fields ?? [])].find((field) => isBefore(buttons, field) && field.checkVisibility());
    // The browser types the letter where the focus is by then.
    next?.focus();
    if (next instanceof HTMLInputElement) next.select();
  },
};
