import { useInsertionEffect } from "react";
import { cssTransition, ToastContainer, type ToastContainerProps, toast } from "react-toastify/unstyled";
import { insertToastStyles } from "./insertToastStyles";
import { type ToastAction, type ToastKind, ToastMessage } from "./ToastMessage";

const transition = cssTransition({ enter: "toast-enter", exit: "toast-exit", collapse: false });

/** Two seconds, and more for a sentence that takes longer to read. */
const readingTime = (text: string) => Math.max(2000, text.length * 60);

/** A phone’s toasts stand above its dock, unless a dialog has its buttons there; all others at the top. */
const standsBelow = () =>
  document.documentElement.matches(".has-mobile-navigation:not(.has-mobile-top-nav)") &&
  !document.body.matches(".modal-open");

/** Whether a toast in its usual place would lie on the button that was pressed, and that it may speak of. */
const hidesPressedButton = () => {
  const pressed = document.activeElement?.closest("a, button")?.getBoundingClientRect();
  if (!pressed) return false;
  return standsBelow() ? pressed.bottom > innerHeight - 190 : pressed.top < 190 && pressed.right > innerWidth - 380;
};

export const addToast = (kind: ToastKind, text: string, action?: ToastAction) => {
  toast[kind]((shown) => <ToastMessage kind={kind} text={text} action={action} {...shown} />, {
    role: kind === "error" ? "alert" : "status",
    // Read out when Alt+T brings the focus to it.
    ariaLabel: text,
    // The styles take “top” for the usual place, and “bottom” for the one across.
    position: hidesPressedButton() ? "bottom-right" : "top-right",
    // A button takes time to reach.
    autoClose: action ? false : readingTime(text),
  });
};

export default function ToastStack({ nonce, appendStyleSheet, ...container }: ToastContainerProps) {
  useInsertionEffect(() => insertToastStyles({ nonce, appendStyleSheet }), [nonce, appendStyleSheet]);
  return (
    <ToastContainer
      aria-label="Messages (Alt+T)"
      transition={transition}
      icon={false}
      closeButton={false}
      customProgressBar
      toastClassName="flex gap-3 rounded-card border border-line bg-raised p-3 text-ink shadow-float"
      {...container}
    />
  );
}
