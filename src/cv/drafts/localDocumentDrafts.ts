/*
 * Keeps drafts of documents other than CVs in local storage, under their own key, through a list
 * from createDraftList. Creation gives each document the zero ids that readDraft requires when the
 * list is read again, so the two must change together.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import type { TasmioDocument, TasmioDocumentDraft } from "@/documents/records/tasmioDocument";
import { type LocalDraftId, localDocumentIdPrefix } from "../records/cvId";
import { isTasmioDocument } from "../records/isTasmioDocument";
import { createDraftList } from "./createDraftList";

/** A letter or a job request kept on the device. */
export type LocalDocumentDraft = { id: string; document: TasmioDocument };

const readDraft = (element: unknown): LocalDocumentDraft => {
  if (!isPlainObject(element) || typeof element.id !== "string")
    throw new Error("Le brouillon de document TASMIO est invalide.");
  const { id, document } = element;
  // A local document has 0 for both ids. One that carries a real id is refused, and the whole list
  // with it.
  if (!isTasmioDocument(document) || document.documentId !== 0 || document.espaceId !== 0)
    throw new Error("Le document TASMIO local est invalide.");
  return { id, document };
};

const drafts = createDraftList({
  storageKey: "brevantil:tasmio:document-drafts",
  readDraft,
  invalidJson: "Les brouillons de documents TASMIO contiennent un JSON invalide.",
  invalidList: "La liste des brouillons de documents TASMIO est invalide.",
});

export const listLocalDocumentDrafts = drafts.list;
export const getLocalDocumentDraft = drafts.get;
export const deleteLocalDocumentDraft = drafts.remove;

/**
 * The fields are picked by name, so additional properties of the argument aren't stored.
 */
export const createLocalDocumentDraft = ({ type, titre, modele, contenu, apparence }: TasmioDocumentDraft) => {
  // Browsers offer randomUUID only in secure contexts, so it can be absent on a page served over
  // plain HTTP.
  if (!crypto.randomUUID) throw new Error("window.crypto.randomUUID est requis pour créer un brouillon TASMIO.");
  const now = new Date().toISOString();
  const stamp = { documentId: 0, espaceId: 0, dateCreation: now, dateModification: now };
  const id: LocalDraftId = `${localDocumentIdPrefix}${crypto.randomUUID()}`;
  const { document } = drafts.add({ id, document: { type, titre, modele, contenu, apparence, ...stamp } });
  return { id, document };
};

export const updateLocalDocumentDraft = (id: string, patch: Partial<TasmioDocumentDraft>) => {
  // In a spread, a key that is present but undefined overwrites the earlier value. The fallbacks
  // after it keep the stored contenu and apparence in that case.
  const changed = drafts.change(id, ({ document }) => ({
    id,
    document: {
      ...document,
      ...patch,
      contenu: patch.contenu ?? document.contenu,
      apparence: patch.apparence ?? document.apparence,
      dateModification: new Date().toISOString(),
    },
  }));
  // Unlike updateLocalCvDraft, which gives null for an unknown id, this throws.
  if (!changed) throw new Error("Le brouillon de document TASMIO est introuvable.");
  return changed;
};
