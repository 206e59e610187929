import type { ConfirmOptions } from "./ConfirmDialog";

/**
 * Asks before an important action. Resolves true for the confirm button alone, false for every other way out, `signal`
 * included.
 */
export const confirmWithDialog = async (options: ConfirmOptions, signal?: AbortSignal) => {
  // Imported lazily, to keep it out of the sign-in bundle; offline, or after an update of the files, it may not come.
  const dialog = await import("./openConfirmDialog").catch(() => null);
  if (dialog) return dialog.openConfirmDialog(options, signal);
  return !signal?.aborted && window.confirm([options.title, options.text].filter(Boolean).join("\n"));
};
