import { useState } from "react";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useStore } from "@/core/session/createStore";
import { describeUnsaved } from "@/ui/form/autosave/autosaveTexts";
import { createSharedEditors } from "@/ui/form/autosave/createSharedEditors";
import { nameDocument } from "@/ui/form/autosave/createWorkingCopy";
import { useAutosave } from "@/ui/form/autosave/useAutosave";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { createLetterEditor, type LetterEditorOptions } from "./createLetterEditor";

export type EditedLetter = ReturnType<typeof useTasmioDocumentAutosave>;

const letterEditors = createSharedEditors<ReturnType<typeof createLetterEditor>>();

/**
 * Loads the letter that an address names, and keeps it saved. Another address opens another letter, unless it names the
 * one that was just created here. Renders at every key: a preview should wait for a pause.
 */
export const useTasmioDocumentAutosave = (letter: Pick<LetterEditorOptions, "type" | "id" | "wrongTypeMessages">) => {
  const { type, id } = letter;
  const owner = useDocumentOwner();
  const localOnly = useTenantSubdomain() === null;
  const open = () => ({
    type,
    id,
    editor: letterEditors.open(nameDocument({ kind: type, owner, id }), () =>
      createLetterEditor({ ...letter, owner, localOnly }),
    ),
  });
  const [opened, setOpened] = useState(open);
  const isSameLetter = type === opened.type && (id === opened.id || id === opened.editor.store.get().id);
  const current = isSameLetter ? opened : open();
  if (!isSameLetter) setOpened(current);

  const { store, autosave, actions } = current.editor;
  const { isSaving, error } = useAutosave(letterEditors, current.editor, () => setOpened(open()));
  return { type, ...useStore(store), autosave, saving: isSaving, saveError: describeUnsaved(error), ...actions };
};
