import { getActiveEspaceId } from "@/core/api/activeEspace";

/**
 * One editor for each open document. The split view holds several pages, side by side and hidden in a pane's history:
 * with a copy of its own, each would save over what was typed in the others.
 */
export const createSharedEditors = <Editor extends { load: (signal: AbortSignal) => unknown }>(
  keyOf: (editor: Editor) => string,
) => {
  /** The editors of the pages on screen. */
  const shown = new Map<Editor, { espaceId: number | null; pageCount: number }>();
  const lastOpened = new Map<string, WeakRef<Editor>>();
  const inEspace = (key: string) => `${getActiveEspaceId()} ${key}`;

  const register = (editor: Editor) => {
    const entry = shown.get(editor) ?? { espaceId: getActiveEspaceId(), pageCount: 0 };
    shown.set(editor, entry);
    return entry;
  };

  return {
    /** Called while rendering, since two panes can open in the same render. A new document has no key. */
    open: (key: string | null, create: () => Editor) => {
      if (key === null) return create();
      for (const [editor, { espaceId }] of shown)
        if (espaceId === getActiveEspaceId() && keyOf(editor) === key) return editor;
      const editor = create();
      register(editor);
      lastOpened.set(inEspace(key), new WeakRef(editor));
      return editor;
    },

    /**
     * The effect of a page: loads the document, and shares its editor while the page shows. Calls `reopen` instead when
     * the page comes back from hiding and the document was opened elsewhere meanwhile.
     */
    show: (editor: Editor, reopen: () => void) => {
      const last = lastOpened.get(inEspace(keyOf(editor)));
      if (last && last.deref() !== editor) return reopen();
      const entry = register(editor);
      entry.pageCount += 1;
      const loading = new AbortController();
      editor.load(loading.signal);
      return () => {
        loading.abort();
        entry.pageCount -= 1;
        if (entry.pageCount === 0) shown.delete(editor);
      };
    },
  };
};
