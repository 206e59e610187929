import { nameDocument } from "@/ui/form/autosave/createAutosave";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { refuseUnclearFields } from "@/ui/form/refuseUnclearFields";
import { documentEditors } from "../form/documentEditors";
import type { CommercialModule } from "../records/workflow";

/** Where the document is being written. A pane keeps the pages that it has left: of those, the last one counts. */
const formsOf = (name: string) => {
  const forms = [...document.querySelectorAll(`[data-document="${name}"]`)];
  const shown = forms.filter((form) => form.checkVisibility());
  return shown.length > 0 ? shown : forms.slice(-1);
};

/**
 * For a step that is taken outside the form: the document may be open in the pane beside, or have just been left, with
 * what was typed a moment ago. Rejects where that can’t be saved, since nobody confirms what they haven’t seen.
 */
export const useSaveOpenDocument = (module: CommercialModule) => {
  const owner = useDocumentOwner();
  return async (id: number) => {
    const name = nameDocument({ kind: module, owner, id });
    try {
      for (const form of formsOf(name)) await refuseUnclearFields(form);
      await documentEditors.find(name)?.autosave.flush();
    } catch (cause) {
      const text = "Les dernières modifications de ce document ne sont pas enregistrées : ouvrez-le pour les terminer.";
      throw new Error(text, { cause });
    }
  };
};
