import type { ToastAction, ToastKind } from "./ToastMessage";

let dismissError = () => {};

/** Shows a short message over the page for a moment. */
export const showToast = async (kind: ToastKind, text: string, action?: ToastAction) => {
  const { addToast } = await import("./ToastStack");
  const dismiss = addToast(kind, text, action);
  if (kind === "error") dismissError = dismiss;
};

/** Once something has gone well, a failure from before would seem to be its outcome. */
export const dismissLastError = () => dismissError();
