import { nameDocument } from "@/ui/form/autosave/createAutosave";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { documentEditors } from "../form/documentEditors";
import type { CommercialModule } from "../records/workflow";

/**
 * For a step that is taken outside the form: the document may be open in the pane beside, or have just been left, with
 * what was typed a moment ago. Rejects where that can’t be saved, since nobody confirms what they haven’t seen.
 */
export const useSaveOpenDocument = (module: CommercialModule) => {
  const owner = useDocumentOwner();
  return async (id: number) => {
    try {
      await documentEditors.find(nameDocument({ kind: module, owner, id }))?.saveAll();
    } catch (cause) {
      const text = "Les dernières modifications de ce document ne sont pas enregistrées : ouvrez-le pour le vérifier.";
      throw new Error(text, { cause });
    }
  };
};
