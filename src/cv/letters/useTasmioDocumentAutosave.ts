import { useEffect, useEffectEvent, useState } from "react";
import { useStore } from "@/core/session/createStore";
import { unsavedMessage } from "../editing/createSaveQueue";
import { createSharedEditors } from "../editing/createSharedEditors";
import { useAutosaveLifecycle } from "../editing/useAutosaveLifecycle";
import { createLetterEditor, type LetterEditorOptions } from "./createLetterEditor";

export type EditedLetter = ReturnType<typeof useTasmioDocumentAutosave>;

const letterEditors = createSharedEditors<ReturnType<typeof createLetterEditor>>(
  ({ type, store }) => `${type} ${store.get().id}`,
);

/**
 * Loads the letter that an address names, and keeps it saved. Another address opens another letter, unless it names the
 * one that was just created here. Renders at every key: a preview should wait for a pause.
 */
export const useTasmioDocumentAutosave = (options: LetterEditorOptions) => {
  const { type, id } = options;
  const key = id === null ? null : `${type} ${id}`;
  const open = () => ({ type, id, editor: letterEditors.open(key, () => createLetterEditor(options)) });
  const [opened, setOpened] = useState(open);
  const isSameLetter = type === opened.type && (id === opened.id || id === opened.editor.store.get().id);
  const current = isSameLetter ? opened : open();
  if (!isSameLetter) setOpened(current);

  const { editor } = current;
  const { store, queue, actions } = editor;
  const reopen = useEffectEvent(() => setOpened(open()));
  useEffect(() => letterEditors.show(editor, reopen), [editor]);
  useAutosaveLifecycle(queue);

  const { isSaving, saveError } = useStore(queue.status);
  return { ...useStore(store), saving: isSaving, saveError: unsavedMessage(saveError), ...actions };
};
