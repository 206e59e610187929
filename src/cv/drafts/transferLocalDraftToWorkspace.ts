/*
 * Moves a draft from the device to a workspace and rewrites the return path with the id given by
 * the server. transferLocalDraftToWorkspace finds the draft id in the path and passes it to
 * transferCv or transferDocument, which read the draft, send it through createDraft and then
 * delete it. createDraft stores the body and the request id before sending, so that a try cut off
 * by a reload can be repeated as it was. A failure at any step before the deletion leaves the
 * draft in place.
 */
import { espaceClient } from "@/core/api/espaceClient";
import { createOnce } from "@/core/api/requestInits";
import { pathOf } from "@/core/navigation/appPaths";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { tasmioReturnPath } from "@/core/navigation/tasmioPublicAccess";
import { isRefusal } from "@/core/records/apiErrors";
import { isPositiveInteger } from "@/core/records/parseId";
import { isPlainObject } from "@/core/values/isPlainObject";
import { isSameValue } from "@/core/values/isSameValue";
import { isLocalDocumentId, isLocalDraftId } from "../records/cvId";
import { toCvSavePayload, toDocumentSavePayload } from "../records/savePayloads";
import { tasmioApi } from "../tasmioApi";
import { sentDrafts } from "./createDraftList";
import { deleteLocalCvDraft, getLocalCvDraft } from "./localCvDrafts";
import { deleteLocalDocumentDraft, getLocalDocumentDraft } from "./localDocumentDrafts";

/** This device has no such draft: most often it has been moved already. */
export class MissingDraftError extends Error {}

/**
 * Captures the prefix, the type and the id: "/espace/tasmio/apercu/lettre/abc/" gives
 * "/espace/tasmio/apercu/lettre/", "lettre" and "abc". The final slash is outside the groups, so
 * it is gone once the path is rewritten.
 */
const previewPath = /^(\/espace\/tasmio\/apercu\/([^/]+)\/)([^/]+)\/?$/;

/**
 * Moves the draft that a return path names into a workspace, and gives the path of the same page with the server's id.
 * The draft is deleted only once the server has accepted it.
 */
export const transferLocalDraftToWorkspace = async (returnPath: string | null, espaceId: number) => {
  const checkedPath = tasmioReturnPath(returnPath);
  if (checkedPath === null) throw new Error("Le chemin de retour TASMIO est obligatoire.");
  const url = new URL(checkedPath, canonicalOrigin());
  const query = url.searchParams;
  const [, previewPrefix, previewType, previewId] = previewPath.exec(url.pathname) ?? [];

  const isLetterPreview = previewType !== undefined && previewType !== "cv";
  const isLetterEditor = url.pathname.includes("/assistant-document/");
  // A letter preview takes its id from the path alone. Elsewhere localId comes first even when it
  // is no draft id, and only without it are the id parameter and then the CV preview id tried.
  const draftId = isLetterPreview
    ? previewId
    : (query.get("localId") ?? [query.get("id"), previewId].find(isLocalDraftId));
  // The path names no draft, so it goes back as it was checked and nothing is sent.
  if (!isLocalDraftId(draftId)) return checkedPath;

  // The page and the form of the id must both point to a letter; otherwise the draft is looked up
  // among the CVs.
  const isLetter = (isLetterPreview || isLetterEditor) && isLocalDocumentId(draftId);
  const id = String(await (isLetter ? transferDocument : transferCv)(draftId, espaceId));

  if (previewId === draftId) url.pathname = previewPrefix + id;
  // set replaces an existing id where it stands and otherwise appends one: "?localId=X&mode=a"
  // becomes "?mode=a&id=42".
  if (query.get("localId") === draftId || query.get("id") === draftId) {
    query.delete("localId");
    query.set("id", id);
  }
  return pathOf(url);
};

/**
 * Creates the body on the server. After a lost answer the first version goes again, under the same id, and a newer one
 * follows it: the server may have carried out the first try.
 */
const createDraft = async (
  draftId: string,
  body: object,
  create: (init: RequestInit) => Promise<number>,
  update: (id: number) => Promise<unknown>,
) => {
  // A record left by an earlier try wins over the current body, because its request id belongs to
  // the body that was sent with it.
  const creation = sentDrafts.read(draftId) ?? { id: crypto.randomUUID(), body };
  // Written before the request, so that a reload during the wait still finds the same body and id.
  sentDrafts.write(draftId, creation);
  try {
    const id = await create(createOnce(creation.body, creation.id));
    // Equal on a first try, so no update follows. After a repeated creation they differ if the
    // draft was edited in the meantime.
    if (!isSameValue(creation.body, body)) await update(id);
    return id;
  } catch (error) {
    // A refusal is an answer, so the next try may start afresh with the current body and a new id.
    // After other errors the record stays, since the creation may have taken place.
    if (isRefusal(error)) sentDrafts.write(draftId, null);
    throw error;
  }
};

const transferCv = async (draftId: string, espaceId: number) => {
  const draft = getLocalCvDraft(draftId);
  if (!draft) throw new MissingDraftError("Le brouillon TASMIO créé avant la connexion est introuvable.");
  // The id is left out of the body, since the server gives its own.
  const { id: _, ...cv } = toCvSavePayload(draft.dataCv);
  const create = async (init: RequestInit) => {
    const saved = await espaceClient(espaceId).request("/api/tasmio/enregistrement_cv", init);
    if (!isPlainObject(saved)) throw new Error("Le CV transféré dans l’espace est invalide.");
    if (!isPositiveInteger(saved.id)) throw new Error("L’identifiant du CV transféré est invalide.");
    return saved.id;
  };
  const id = await createDraft(draftId, cv, create, (created) => tasmioApi.updateCv(espaceId, created, cv));
  // Reached only when the creation and a possible update have both succeeded. The deletion also
  // clears the record in sentDrafts.
  deleteLocalCvDraft(draftId);
  return id;
};

const transferDocument = async (draftId: string, espaceId: number) => {
  const draft = getLocalDocumentDraft(draftId);
  if (!draft) throw new MissingDraftError("Le brouillon de document TASMIO créé avant la connexion est introuvable.");
  const { type } = draft.document;
  // The update sends this content alone; the type goes only with the creation.
  const content = toDocumentSavePayload(draft.document);
  const create = async (init: RequestInit) => {
    const saved = await espaceClient(espaceId).request("/api/tasmio/documents", init);
    if (!isPlainObject(saved)) throw new Error("Le document transféré dans l’espace est invalide.");
    if (!isPositiveInteger(saved.documentId)) throw new Error("L’identifiant du document transféré est invalide.");
    return saved.documentId;
  };
  const update = (created: number) => tasmioApi.updateDocument(espaceId, created, content);
  const id = await createDraft(draftId, { type, ...content }, create, update);
  deleteLocalDocumentDraft(draftId);
  return id;
};
