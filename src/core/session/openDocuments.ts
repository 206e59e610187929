import { unsavedCopies } from "./unsavedCopies";

/** The documents that save themselves and hold unsaved text. Handed in, since they belong to a floor above. */
type OpenDocuments = { save: () => Promise<boolean>; close: () => void };

let openDocuments: OpenDocuments = { save: async () => true, close: () => {} };

export const setOpenDocuments = (documents: OpenDocuments) => {
  openDocuments = documents;
};

const longestSaveMs = 5000;

/** Before a sign-out. Resolves to whether the device holds nothing that isn't saved, and never rejects. */
export const saveDocuments = async (utilisateurId: number) => {
  const areSaved = await Promise.race([
    openDocuments.save(),
    new Promise<boolean>((resolve) => setTimeout(() => resolve(false), longestSaveMs)),
  ]);
  return areSaved && unsavedCopies.findAllOf(utilisateurId).length === 0;
};

/** For another person, or none, in whose name nothing may be saved. What isn't saved yet waits for its writer's return. */
export const closeDocuments = () => openDocuments.close();

/** After a sign-out by hand, which leaves nothing behind. */
export const forgetDocuments = (utilisateurId: number) => {
  closeDocuments();
  unsavedCopies.findAllOf(utilisateurId).forEach(unsavedCopies.remove);
};
