import { createRoot } from "react-dom/client";
import { ConfirmDialog, type ConfirmOptions } from "./ConfirmDialog";
import { findOpener } from "./findOpener";

/** Asks before an important action. Resolves true for the confirm button alone, false for every other way out. */
export const confirmWithDialog = (options: ConfirmOptions) =>
  new Promise<boolean>((resolve) => {
    const root = createRoot(document.createElement("div"));
    const answer = (isConfirmed: boolean) => {
      root.unmount();
      resolve(isConfirmed);
    };
    root.render(<ConfirmDialog {...options} opener={findOpener()} onAnswer={answer} />);
  });
