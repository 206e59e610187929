/** A CV on the server has a number; a draft kept on the device has a text that begins with "local-". */
export type CvId = number | LocalDraftId;
export type LocalDraftId = `local-${string}`;

export const localDocumentIdPrefix = "local-document-";

/** True for the drafts of letters too. */
export const isLocalDraftId = (id: unknown): id is LocalDraftId => typeof id === "string" && id.startsWith("local-");

export const isLocalDocumentId = (id: unknown): id is LocalDraftId =>
  typeof id === "string" && id.startsWith(localDocumentIdPrefix);
