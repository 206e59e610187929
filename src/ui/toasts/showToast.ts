import type { ToastAction, ToastKind } from "./ToastMessage";

/** Shows a short message over the page for a moment. */
export const showToast = async (kind: ToastKind, text: string, action?: ToastAction) => {
  const { addToast } = await import("./ToastStack");
  addToast(kind, text, action);
};
