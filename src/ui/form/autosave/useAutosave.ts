import { useEffect, useEffectEvent } from "react";
import { useStore } from "@/core/session/createStore";
import { onPageReturn } from "@/core/session/onPageReturn";
import { showToast } from "../../toasts/showToast";
import { describeUnsaved } from "./autosaveTexts";
import type { createSharedEditors, DocumentEditor } from "./createSharedEditors";

/** Somebody else may be writing in the same document. */
const rereadMs = 30_000;

/** Keeps a document up to date and saved while its page shows, and saves it when the page is left. */
export const useAutosave = <Editor extends DocumentEditor>(
  editors: ReturnType<typeof createSharedEditors<Editor>>,
  editor: Editor,
  onOpenedElsewhere: () => void,
) => {
  const reopen = useEffectEvent(onOpenedElsewhere);
  useEffect(() => {
    const leave = editors.show(editor, reopen);
    const stopOnPageReturn = onPageReturn(editor.load);
    const { flush, hasChanges } = editor.autosave;
    const rereading = setInterval(() => !document.hidden && !hasChanges() && editor.load(), rereadMs);
    return () => {
      clearInterval(rereading);
      leave?.();
      stopOnPageReturn();
      flush().catch((error: unknown) => showToast("error", describeUnsaved(error) ?? ""));
    };
  }, [editors, editor]);
  return useStore(editor.autosave.status);
};
