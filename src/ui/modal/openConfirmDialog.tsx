import { createRoot } from "react-dom/client";
import { ConfirmDialog, type ConfirmOptions } from "./ConfirmDialog";
import { findOpener } from "./findOpener";

/** The dialog of `confirmWithDialog`. */
export const openConfirmDialog = (options: ConfirmOptions, signal?: AbortSignal) =>
  new Promise<boolean>((resolve) => {
    if (signal?.aborted) return resolve(false);
    const root = createRoot(document.createElement("div"));
    const answer = (isConfirmed: boolean) => {
      root.unmount();
      resolve(isConfirmed);
    };
    // Deferred: the signal may fire in an effect, where React refuses to unmount a root.
    signal?.addEventListener("abort", () => queueMicrotask(() => answer(false)));
    root.render(<ConfirmDialog {...options} opener={findOpener()} onAnswer={answer} />);
  });
