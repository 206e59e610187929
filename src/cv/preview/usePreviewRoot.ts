import { useRef } from "react";
import { flushSync } from "react-dom";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useFields } from "@/ui/form/texts/useFields";
import { useUI } from "@/ui/theme/UIProvider";

/** A PDF is made from the pages on screen, which a phone doesn't have while it shows the tools. */
export const usePreviewRoot = () => {
  const { setShowTools } = useUI();
  const rootRef = useRef<HTMLDivElement>(null);
  /** Settled before a PDF, which would show the former value of an unclear text, and before another form opens there. */
  const tools = useFields<HTMLElement>();
  useUnsavedWork(tools.texts.isUnsettled);

  /** Displays the pages and gives their root; throws `missingMessage` when they can't be displayed. */
  const showPreview = (missingMessage: string) => {
    flushSync(() => setShowTools(false));
    if (!rootRef.current) throw new Error(missingMessage);
    return rootRef.current;
  };
  return { rootRef, tools, showPreview };
};
