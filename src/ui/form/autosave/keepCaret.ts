import { flushSync } from "react-dom";
import { followPlace } from "@/core/values/followPlace";
import { afterRender } from "../../afterRender";
import { scrollingAreaOf } from "../../scrollingAreaOf";

/**
 * Renders others' changes, also of the field that somebody types in: it stays in its place on the screen, and the next key
 * lands where the caret stood.
 */
export const keepCaret = (change: () => void) => {
  const field = globalThis.document?.activeElement;
  if (!field || !(field instanceof HTMLElement)) return change();
  const keepPlace = keepPlaceOf(field);
  // What was just rendered may still grow.
  afterRender(keepPlace);
  if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return change();

  const { value, selectionStart, selectionEnd } = field;
  const controls = [...(field.form?.elements ?? [])];
  const buttonsAfter = controls
    .slice(controls.indexOf(field))
    .filter((control) => control instanceof HTMLButtonElement);
  flushSync(change);
  // Others have removed its line. Beside a button of the next one, the following keys change nothing by mistake.
  if (!field.isConnected) return focusBeside(buttonsAfter.find((button) => button.isConnected));
  keepPlace();
  if (field.value === value || selectionStart === null || selectionEnd === null) return;
  // A number, which the next figure replaces.
  if (value && selectionStart === 0 && selectionEnd === value.length) return field.select();
  const follow = (place: number) => followPlace(value, field.value, place);
  field.setSelectionRange(follow(selectionStart), follow(selectionEnd));
};

/** Whoever has scrolled away from the field reads on where they are. */
const keepPlaceOf = (field: HTMLElement) => {
  const { top } = field.getBoundingClientRect();
  const isOnScreen = field !== document.body && top >= 0 && top < window.innerHeight;
  return () => {
    if (!isOnScreen || document.activeElement !== field) return;
    const shift = field.getBoundingClientRect().top - top;
    if (shift !== 0) (scrollingAreaOf(field) ?? window).scrollBy({ top: shift, behavior: "instant" });
  };
};

const focusBeside = (button: HTMLButtonElement | undefined) => {
  const place = button?.parentElement;
  if (!place) return;
  place.tabIndex = -1;
  place.focus();
};
