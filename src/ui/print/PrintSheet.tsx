import type { PropsWithChildren } from "react";
import { createPortal } from "react-dom";
import { useIsContentHidden } from "../modal/HideableContent";
import { usePrinting } from "./usePrinting";
import "./PrintSheet.css";

/** What is printed in place of the page, without its frame, in the light theme. Rendered only for that. */
export const PrintSheet = ({ children }: PropsWithChildren) => {
  const isPrinting = usePrinting();
  const isHidden = useIsContentHidden();
  if (!isPrinting || isHidden) return null;
  return createPortal(<div className="print-sheet light text-ink">{children}</div>, document.body);
};
