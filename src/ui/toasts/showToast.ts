import type { ToastAction, ToastKind } from "./ToastMessage";

let dismissErrors: (() => void)[] = [];

/** Shows a short message over the page for a moment. */
export const showToast = async (kind: ToastKind, text: string, action?: ToastAction) => {
  const { addToast } = await import("./ToastStack");
  const dismiss = addToast(kind, text, action);
  if (kind === "error") dismissErrors.push(dismiss);
};

/** Beside what has gone well, failures from before would seem to be its outcome. */
export const dismissFormerErrors = () => {
  for (const dismiss of dismissErrors) dismiss();
  dismissErrors = [];
};
