import { useInsertionEffect } from "react";
import {
  cssTransition,
  ToastContainer,
  type ToastContainerProps,
  type ToastPosition,
  toast,
} from "react-toastify/unstyled";
import { insertToastStyles } from "./insertToastStyles";
import { type ToastAction, type ToastKind, ToastMessage } from "./ToastMessage";

const transition = cssTransition({ enter: "toast-enter", exit: "toast-exit", collapse: false });

/** Two seconds, and more for a sentence that takes longer to read. */
const readingTime = (text: string) => Math.max(2000, text.length * 60);

/** A phone’s toasts stand above its dock, unless a dialog has its buttons there; all others at the top. */
const standsBelow = () =>
  document.documentElement.matches(".has-mobile-navigation") &&
  !document.body.matches(".has-mobile-top-nav, .modal-open");

/** The height of a line of text. */
const lineHeight = 22;

/** What can be pressed, and the field that somebody types in: while a dialog is open, nothing behind it. */
const inUse = () =>
  document.body.matches(".modal-open")
    ? ".modal :is(button, input:focus, textarea:focus)"
    : "button:not(.Toastify__toast *), a[class*=btn-], input:focus, textarea:focus";

/** The buttons and the field that a toast with this many lines would lie on. */
const controlsUnder = (top: number, lines: number) =>
  [60, 150, 240, 330].flatMap((right) =>
    Array.from({ length: lines + 2 }, (_, line) =>
      document
        .elementsFromPoint(innerWidth - right, top + line * lineHeight)
        .filter((element) => element.matches(inUse())),
    ).flat(),
  );

/** How many lines it takes up in a place, with the toasts that stand there already. */
const linesIn = (position: ToastPosition, text: string) => {
  const stack = document.querySelector(`.Toastify__toast-container--${position}`);
  return Math.ceil(text.length / 24 + (stack?.clientHeight ?? 0) / lineHeight);
};

/** Whether it would lie on what somebody uses, or on another button and has a free place across. */
const goesAcross = (text: string) => {
  const isAboveDock = standsBelow();
  const atTop = (lines: number) => controlsUnder(12, lines);
  const atBottom = (lines: number) =>
    controlsUnder(innerHeight - (isAboveDock ? 82 : 12) - (lines + 1) * lineHeight, lines);
  const usual = (isAboveDock ? atBottom : atTop)(linesIn("top-right", text));
  const across = (isAboveDock ? atTop : atBottom)(linesIn("bottom-right", text));
  // What follows a button stands beside it: "Comptabiliser" after "Enregistrer". A form's own button ends each entry.
  const isInUse = usual.some(
    (control) => control.matches("[type=submit]") || control.parentElement?.contains(document.activeElement),
  );
  return isInUse || (usual.length > 0 && across.length === 0);
};

/** Returns what takes it away before its time. */
export const addToast = (kind: ToastKind, text: string, action?: ToastAction) => {
  const id = toast[kind]((shown) => <ToastMessage kind={kind} text={text} action={action} {...shown} />, {
    role: kind === "error" ? "alert" : "status",
    // Read out when Alt+T brings the focus to it.
    ariaLabel: text,
    // The styles take “top” for the usual place, and “bottom” for the one across.
    position: goesAcross(text) ? "bottom-right" : "top-right",
    // A button takes time to reach.
    autoClose: action ? false : readingTime(text),
  });
  return () => toast.dismiss(id);
};

export default function ToastStack({ nonce, appendStyleSheet, ...container }: ToastContainerProps) {
  useInsertionEffect(() => insertToastStyles({ nonce, appendStyleSheet }), [nonce, appendStyleSheet]);
  return (
    <ToastContainer
      aria-label="Messages (Alt+T)"
      transition={transition}
      icon={false}
      closeButton={false}
      // After a tap, a touch screen's pointer would rest there until the next one.
      pauseOnHover={matchMedia("(hover: hover)").matches}
      customProgressBar
      toastClassName="flex gap-3 rounded-card border border-line bg-raised p-3 text-ink shadow-float"
      {...container}
    />
  );
}
