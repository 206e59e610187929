import { createRoot } from "react-dom/client";
import { ConfirmDialog, type ConfirmOptions } from "./ConfirmDialog";
import { findOpener } from "./findOpener";

/**
 * Asks before an important action. Resolves true for the confirm button alone, false for every other way out, `signal`
 * included.
 */
export const confirmWithDialog = (options: ConfirmOptions, signal?: AbortSignal) =>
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
