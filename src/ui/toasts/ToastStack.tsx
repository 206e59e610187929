import { useInsertionEffect } from "react";
import { cssTransition, ToastContainer, type ToastContainerProps, toast } from "react-toastify/unstyled";
import { insertToastStyles } from "./insertToastStyles";
import { type ToastAction, type ToastKind, ToastMessage } from "./ToastMessage";

const transition = cssTransition({ enter: "toast-enter", exit: "toast-exit", collapse: false });

export const addToast = (kind: ToastKind, text: string, action?: ToastAction) => {
  toast[kind]((shown) => <ToastMessage kind={kind} text={text} action={action} {...shown} />, {
    role: kind === "error" ? "alert" : "status",
    // Read out when Alt+T brings the focus to it.
    ariaLabel: text,
    // Time to read the text and to reach the button.
    ...(action && { autoClose: false }),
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
