import { KeyboardWedgeScanner } from "@/ui/scanner/KeyboardWedgeScanner";
import { isScanBesideText } from "@/ui/scanner/scanCodeChecks";

/** A space or an Enter that comes sooner after a letter belongs to the text. */
const pauseMs = 1000;

/** A code that a hand-held scanner types on a button or a menu chooses nothing. Pages that wait for codes still get it. */
const createScanner = () =>
  new KeyboardWedgeScanner((_code, result) => {
    const { startedOn, restoreField } = result;
    const isOnButton = startedOn instanceof HTMLElement && startedOn.matches("a, button, [role=menuitem]");
    if (!isOnButton || !isScanBesideText(result)) return false;
    // From a field’s own button, it went into the next field.
    restoreField?.();
    startedOn.focus();
    return true;
  });

/**
 * What is typed or scanned while a button happens to have the focus doesn't press it: neither the dustbin beside a field,
 * nor the row of the product before, by the Enter that ends each code.
 */
export const keepTextOffButtons = () => {
  const scanner = createScanner();
  scanner.start();

  let typedAt = Number.NEGATIVE_INFINITY;
  const check = (event: KeyboardEvent) => {
    const { key, target, timeStamp } = event;
    // Menus and lists are searched by letters, and their Enter chooses what was found.
    const isPlainButton = target instanceof Element && target.matches("a:not([role]), button:not([role])");
    const isPress = key === " " || key === "Enter";
    const isText = isPlainButton && (isPress ? timeStamp < typedAt + pauseMs : key?.length === 1);
    if (isText && isPress) event.preventDefault();
    typedAt = isText && key !== "Enter" ? timeStamp : Number.NEGATIVE_INFINITY;
  };
  window.addEventListener("keydown", check, { capture: true });
  return () => {
    scanner.stop();
    window.removeEventListener("keydown", check, { capture: true });
  };
};
