import { keepLastingWork } from "@/core/navigation/leaving/unsavedWork";
import type { FieldTexts } from "../texts/createFieldTexts";
import type { Autosave } from "./createAutosave";

/** An open document, outside React. */
export type DocumentEditor = {
  autosave: Autosave;
  /** Loads the document or, once it is there, takes over what others changed. Never rejects. */
  load: () => Promise<void>;
  /** What isn't settled yet in its fields, and comes back with the page. */
  texts?: FieldTexts;
};

/**
 * One editor for each open document. The split view holds several pages, side by side and hidden in a pane's history, and
 * a page that was left may still be saving.
 */
export const createSharedEditors = <Editor extends DocumentEditor>() => {
  /** How many pages show each editor; null until the first one does. */
  const pageCounts = new Map<Editor, number | null>();

  /** A new document isn't found again: its page alone guards what isn't settled in it. */
  const isUnsettled = ({ autosave, texts }: Editor) => !autosave.isNew() && Boolean(texts?.isUnsettled());

  const dropUnused = () => {
    for (const [editor, count] of pageCounts)
      if (count === 0 && !editor.autosave.hasChanges() && !isUnsettled(editor)) pageCounts.delete(editor);
  };
  keepLastingWork(() => [...pageCounts.keys()].some(isUnsettled));

  /** Each page that starts a new document has its own. */
  const find = (name: string) =>
    [...pageCounts.keys()].find(({ autosave }) => !autosave.isNew() && autosave.name() === name);

  return {
    /** The editor of a document that a page shows, or that a page that was left is still saving. */
    find: (name: string) => {
      dropUnused();
      return find(name);
    },

    /** Called while rendering, since two panes can open in the same render. */
    open: (name: string, create: () => Editor) => {
      dropUnused();
      const editor = find(name) ?? create();
      if (!pageCounts.has(editor)) pageCounts.set(editor, null);
      return editor;
    },

    /** The effect of a page. While it was hidden, its document may have been opened elsewhere: `share` gets that editor. */
    show: (editor: Editor, share: (shared: Editor) => void) => {
      dropUnused();
      const shared = find(editor.autosave.name());
      if (shared && shared !== editor) return share(shared);
      pageCounts.set(editor, (pageCounts.get(editor) ?? 0) + 1);
      editor.load();
      return () => void pageCounts.set(editor, (pageCounts.get(editor) ?? 1) - 1);
    },
  };
};
