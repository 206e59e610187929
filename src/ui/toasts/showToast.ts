import { afterRender } from "../afterRender";
import type { ToastAction, ToastKind } from "./ToastMessage";

/** What takes away each error, by its text. */
const shownErrors = new Map<string, () => void>();

/** Shows a short message over the page for a moment. */
export const showToast = async (kind: ToastKind, text: string, action?: ToastAction) => {
  const { addToast } = await import("./ToastStack");
  // The focus is back by then, and tells what the message must not lie on.
  await new Promise<void>(afterRender);
  // After a second press, the same sentence would cover twice as much of the form.
  if (kind === "error") shownErrors.get(text)?.();
  const dismiss = addToast(kind, text, action);
  if (kind === "error") shownErrors.set(text, dismiss);
};

/** Beside what has gone well, failures from before would seem to be its outcome. */
export const dismissFormerErrors = () => {
  for (const dismiss of shownErrors.values()) dismiss();
  shownErrors.clear();
};
