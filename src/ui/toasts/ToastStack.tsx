import { useInsertionEffect } from "react";
import { cssTransition, ToastContainer, type ToastContainerProps, toast } from "react-toastify/unstyled";
import { insertToastStyles } from "./insertToastStyles";
import { type ToastAction, type ToastKind, ToastMessage } from "./ToastMessage";

const transition = cssTransition({ enter: "toast-enter", exit: "toast-exit", collapse: false });

/** Two seconds, and more for a sentence that takes longer to read. */
const readingTime = (text: string) => Math.max(2000, text.length * 60);

/** Returns what takes it away before its time. */
export const addToast = (kind: ToastKind, text: string, action?: ToastAction) => {
  const id = toast[kind]((shown) => <ToastMessage kind={kind} text={text} action={action} {...shown} />, {
    role: kind === "error" || kind === "warning" ? "alert" : "status",
    // Read out when Alt+T brings the focus to it.
    ariaLabel: text,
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
      customProgressBar
      toastClassName="flex gap-3 rounded-card border border-line bg-raised p-3 text-ink shadow-float"
      {...container}
    />
  );
}
