import type { Editor } from "grapesjs";
import { useEffect, useReducer } from "react";

const changes = "component:toggled component:add component:remove component:update page:select";

/** Renders again when the page’s blocks or the selection change; the function that it returns does so at once. */
export const useEditorChanges = (editor: Editor) => {
  const [, render] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    editor.on(changes, render);
    return () => void editor.off(changes, render);
  }, [editor]);
  return render;
};
