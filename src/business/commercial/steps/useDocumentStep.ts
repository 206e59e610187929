import { useQueryClient } from "@tanstack/react-query";
import { refreshQueries } from "@/core/api/queryClient";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { isSameValue } from "@/core/values/isSameValue";
import { type ActionOptions, useAction } from "@/ui/data/useAction";
import { nameDocument } from "@/ui/form/autosave/createWorkingCopy";
import { findUnsavedText } from "@/ui/form/autosave/findUnsavedText";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { documentEditors } from "../form/documentEditors";
import { readDocument, type StoredDocument } from "../readDocument";
import { type CommercialModule, changedMessage, isDocumentEditable } from "../records/workflow";

type StepOptions<Args extends unknown[], Result> = ActionOptions<Args, Result> & {
  /** The document goes, and what is typed in it too. */
  isDeletion?: boolean;
};

/**
 * An action on a document outside its form. The page may have stood open while a colleague changed the document, or while
 * it was written in the pane beside, so that is saved and the document read again first. `run` takes it as the page shows
 * it: if it has changed since, the page shows the change, and the person presses again.
 */
export const useDocumentStep = <Shown extends StoredDocument, Rest extends unknown[], Result>(
  module: CommercialModule,
  step: (shown: Shown, ...rest: Rest) => Promise<Result>,
  { isDeletion, ...options }: StepOptions<[Shown, ...Rest], Result>,
) => {
  const queryClient = useQueryClient();
  const saveOpenDocument = useSaveOpenDocument(module);
  const run = async (shown: Shown, ...rest: Rest) => {
    try {
      if (!isDeletion && isDocumentEditable(module, shown.status)) await saveOpenDocument(shown.id);
      const { updatedAt, ...latest } = await readDocument(module, shown.id);
      if (!isStillAs(shown, latest)) throw new Error(changedMessage);
      return await step({ ...shown, updatedAt }, ...rest);
    } catch (error) {
      // Whatever was refused, the page may be outdated: who is told to read it again finds it as it is now.
      if (!(error instanceof ApiNetworkError)) await refreshQueries(queryClient, [module]);
      throw error;
    }
  };
  return useAction(run, options);
};

/**
 * The document may be open in the pane beside, or have just been left, with what was typed a moment ago. Rejects where
 * that can’t be saved, or where a window has closed before it was: nobody confirms what they haven’t seen.
 */
const useSaveOpenDocument = (module: CommercialModule) => {
  const owner = useDocumentOwner();
  return async (id: number) => {
    const name = nameDocument({ kind: module, owner, id });
    const editor = documentEditors.find(name);
    const refuse = (cause?: unknown) => {
      const text = "Les dernières modifications de ce document ne sont pas enregistrées : ouvrez-le pour le vérifier.";
      throw new Error(text, { cause });
    };
    if (editor) await editor.saveAll().catch(refuse);
    else if (findUnsavedText(name)) refuse();
  };
};

/** Compares the fields that both have: a row of a list has no lines. */
const isStillAs = (shown: StoredDocument, latest: object) => {
  const shownFields = new Map<string, unknown>(Object.entries(shown));
  return Object.entries(latest).every(
    ([field, value]) => !shownFields.has(field) || isSameValue(shownFields.get(field), value),
  );
};
