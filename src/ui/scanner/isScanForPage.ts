import { isScanBesideText } from "./scanCodeChecks";
import type { ScanResult } from "./scanTypes";

/** A dialog that is being saved takes no code any more. A long text may hold one, unless it lacks the goods themselves. */
const ownTexts = "[role=dialog]:not(:has(form > fieldset:disabled)), textarea:not([aria-invalid=true])";

/** Whether a code that was scanned by hand anywhere is for the page of this button, and not for another pane or a dialog. */
export const isScanForPage = (result: ScanResult, button: Element | null) =>
  isScanBesideText(result) &&
  !document.activeElement?.closest(ownTexts) &&
  Boolean(button?.closest("[data-active-pane]") ?? !document.querySelector("[data-active-pane]"));
