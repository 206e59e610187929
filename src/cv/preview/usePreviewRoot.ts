import { useRef } from "react";
import { flushSync } from "react-dom";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { areFieldsClear, hasUnclearText } from "@/ui/form/refuseUnclearFields";
import { useLastingRef } from "@/ui/form/useLastingRef";
import { useUI } from "@/ui/theme/UIProvider";

/** A PDF is made from the pages on screen, which a phone doesn't have while it shows the tools. */
export const usePreviewRoot = () => {
  const { setShowTools } = useUI();
  const rootRef = useRef<HTMLDivElement>(null);
  const toolsRef = useLastingRef<HTMLElement>();
  useUnsavedWork(() => hasUnclearText(toolsRef.current));

  /** Before a PDF, which would show the former value of an unclear text, and before another form takes its place. */
  const areToolsClear = () => {
    if (hasUnclearText(toolsRef.current)) flushSync(() => setShowTools(true));
    return areFieldsClear(toolsRef.current);
  };

  /** Displays the pages and gives their root; throws `missingMessage` when they can't be displayed. */
  const showPreview = (missingMessage: string) => {
    flushSync(() => setShowTools(false));
    if (!rootRef.current) throw new Error(missingMessage);
    return rootRef.current;
  };
  return { rootRef, toolsRef, areToolsClear, showPreview };
};
