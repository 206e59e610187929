import type { KeyboardEvent } from "react";
import { isLetterKey } from "../options/findByLetters";

/**
 * For the keys of a button beside a field's label. Tab comes to it first: who types on without looking means the field, if
 * it is still empty.
 */
export const typeInField = (event: KeyboardEvent<HTMLElement>, controlId: string) => {
  // Not in a menu that the button has opened.
  const isButton = event.target instanceof HTMLButtonElement && event.currentTarget.contains(event.target);
  if (!isButton || !isLetterKey(event) || event.key === " ") return;
  const control = document.getElementById(controlId);
  if (control instanceof HTMLInputElement && control.value === "") control.focus();
};
