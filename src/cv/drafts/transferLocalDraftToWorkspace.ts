import { espaceClient } from "@/core/api/espaceClient";
import { createOnce } from "@/core/api/requestInits";
import { pathOf } from "@/core/navigation/appPaths";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { tasmioReturnPath } from "@/core/navigation/tasmioPublicAccess";
import { isPlainObject, isPositiveInteger } from "@/core/records/checks";
import { isLocalDocumentId, isLocalDraftId } from "../records/cvId";
import { deleteLocalCvDraft, getLocalCvDraft } from "./localCvDrafts";
import { deleteLocalDocumentDraft, getLocalDocumentDraft } from "./localDocumentDrafts";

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
  const draftId = isLetterPreview
    ? previewId
    : (query.get("localId") ?? [query.get("id"), previewId].find(isLocalDraftId));
  if (!isLocalDraftId(draftId)) return checkedPath;

  const isLetter = (isLetterPreview || isLetterEditor) && isLocalDocumentId(draftId);
  const id = String(await (isLetter ? transferDocument : transferCv)(draftId, espaceId));

  if (previewId === draftId) url.pathname = previewPrefix + id;
  if (query.get("localId") === draftId || query.get("id") === draftId) {
    query.delete("localId");
    query.set("id", id);
  }
  return pathOf(url);
};

const creationIds = new Map<string, string>();

/** The same for every try to move a draft. */
const creationIdOf = (draftId: string) => {
  const creationId = creationIds.get(draftId) ?? crypto.randomUUID();
  creationIds.set(draftId, creationId);
  return creationId;
};

const transferCv = async (draftId: string, espaceId: number) => {
  const draft = getLocalCvDraft(draftId);
  if (!draft) throw new Error("Le brouillon TASMIO créé avant la connexion est introuvable.");
  const { modelCv, content, render, layout } = draft.dataCv;
  const body = createOnce({ modelCv, content, render, layout }, creationIdOf(draftId));
  const saved = await espaceClient(espaceId).request("/api/tasmio/enregistrement_cv", body);
  if (!isPlainObject(saved)) throw new Error("Le CV transféré dans l’espace est invalide.");
  if (!isPositiveInteger(saved.id)) throw new Error("L’identifiant du CV transféré est invalide.");
  deleteLocalCvDraft(draftId);
  return saved.id;
};

const transferDocument = async (draftId: string, espaceId: number) => {
  const draft = getLocalDocumentDraft(draftId);
  if (!draft) throw new Error("Le brouillon de document TASMIO créé avant la connexion est introuvable.");
  const { type, titre, modele, contenu, apparence } = draft.document;
  const body = createOnce({ type, titre, modele, contenu, apparence }, creationIdOf(draftId));
  const saved = await espaceClient(espaceId).request("/api/tasmio/documents", body);
  if (!isPlainObject(saved)) throw new Error("Le document transféré dans l’espace est invalide.");
  if (!isPositiveInteger(saved.documentId)) throw new Error("L’identifiant du document transféré est invalide.");
  deleteLocalDocumentDraft(draftId);
  return saved.documentId;
};
