import { flushSync } from "react-dom";
import { followPlace } from "@/core/values/followPlace";
import { scrollingAreaOf } from "../../scrollingAreaOf";

/**
 * Renders others' changes, also of the field that somebody types in: it stays in its place on the screen, and the next key
 * lands where the caret stood.
 */
export const keepCaret = (change: () => void) => {
  const field = globalThis.document?.activeElement;
  if (!field || !(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return change();
  const { value, selectionStart, selectionEnd } = field;
  const controls = [...(field.form?.elements ?? [])];
  const buttonsAfter = controls
    .slice(controls.indexOf(field))
    .filter((control) => control instanceof HTMLButtonElement);
  const { top } = field.getBoundingClientRect();
  flushSync(change);
  // Others have removed its line. In the next one, a button has the focus, where no key is typed by mistake.
  if (!field.isConnected) return buttonsAfter.find((button) => button.isConnected)?.focus();
  // Whoever has scrolled away from it reads on where they are.
  const isOnScreen = top >= 0 && top < window.innerHeight;
  const shift = isOnScreen ? field.getBoundingClientRect().top - top : 0;
  if (shift !== 0) (scrollingAreaOf(field) ?? window).scrollBy({ top: shift, behavior: "instant" });
  if (field.value === value || selectionStart === null || selectionEnd === null) return;
  // A number, which the next figure replaces.
  if (value && selectionStart === 0 && selectionEnd === value.length) return field.select();
  const follow = (place: number) => followPlace(value, field.value, place);
  field.setSelectionRange(follow(selectionStart), follow(selectionEnd));
};
