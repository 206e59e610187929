/*
 * Keeps CV drafts in local storage, through a list from createDraftList that is read and checked
 * again at each operation. readDraft guards what comes out of storage, while creation and update
 * set the dates.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import type { LocalDraftId } from "../records/cvId";
import { type CvSavePayload, hasCvParts } from "../records/savePayloads";
import { createDraftList } from "./createDraftList";

export type LocalCvDraft = { id: string; dataCv: CvSavePayload; dateCreation: string; dateModification: string };

/**
 * Stops at the first invalid field and names the draft by its position. One bad element makes the
 * whole list unreadable, so adding, changing and removing fail too, before they write. Fields
 * other than these four are dropped at the next write.
 */
const readDraft = (element: unknown, position: number): LocalCvDraft => {
  const draft = `brouillon TASMIO local ${position}`;
  if (!isPlainObject(element)) throw new Error(`Le ${draft} est invalide.`);
  const { id, dataCv, dateCreation, dateModification } = element;
  if (typeof id !== "string") throw new Error(`L’identifiant du ${draft} est invalide.`);
  if (!hasCvParts(dataCv)) throw new Error(`Le document du ${draft} est invalide.`);
  if (typeof dateCreation !== "string" || typeof dateModification !== "string")
    throw new Error(`Les dates du ${draft} sont invalides.`);
  return { id, dataCv, dateCreation, dateModification };
};

const drafts = createDraftList({
  storageKey: "rorererad_drafts",
  readDraft,
  invalidJson: "Les brouillons TASMIO locaux contiennent un JSON invalide.",
  invalidList: "La liste des brouillons TASMIO locaux est invalide.",
});

export const listLocalCvDrafts = drafts.list;
export const getLocalCvDraft = drafts.get;
export const deleteLocalCvDraft = drafts.remove;

export const createLocalCvDraft = (dataCv: CvSavePayload) => {
  // The slice removes the leading "0." and keeps up to six base 36 characters, which tell apart
  // drafts created in the same millisecond.
  const id: LocalDraftId = `local-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;
  const now = new Date().toISOString();
  // The id is set again for its type: the stored draft has a plain string, and callers get a
  // LocalDraftId.
  return { ...drafts.add({ id, dataCv, dateCreation: now, dateModification: now }), id };
};

/** An object is laid over the draft's data; a function replaces it. Null when the draft doesn't exist. */
export const updateLocalCvDraft = (
  id: string,
  patch: Partial<CvSavePayload> | ((dataCv: CvSavePayload) => CvSavePayload),
) =>
  drafts.change(id, (draft) => ({
    ...draft,
    dataCv: typeof patch === "function" ? patch(draft.dataCv) : { ...draft.dataCv, ...patch },
    dateModification: new Date().toISOString(),
  }));
