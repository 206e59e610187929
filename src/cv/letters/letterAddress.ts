import { cvImportPath } from "@/core/navigation/appPaths";
import { parseId } from "@/core/records/parseId";
import { documentModels } from "@/documents/records/documentModels";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { isLocalDocumentId, type LocalDraftId } from "../records/cvId";
import { isTasmioDocumentType } from "../records/isTasmioDocument";
import { type DocumentStep, documentSteps } from "./letterFields";

/** A number on the server; "local-document-…" for a draft kept on the device. */
export type LetterId = number | LocalDraftId;

const parseSavedId = (text: string) => (text.startsWith("0") ? null : parseId(text));

const parseDraftId = (text: string) =>
  isLocalDocumentId(text) && /^local-document-[0-9a-f-]{36}$/.test(text) ? text : null;

export const parseLetterId = (text: string): LetterId | null => parseSavedId(text) ?? parseDraftId(text);

export const documentAssistantPath = (type: TasmioDocumentType, step: DocumentStep, id: LetterId) =>
  `/espace/tasmio/assistant-document/${type}/${step}?${typeof id === "number" ? "id" : "localId"}=${encodeURIComponent(id)}`;

export const documentPreviewPath = (type: TasmioDocumentType, id: LetterId) =>
  `/espace/tasmio/apercu/${type}/${encodeURIComponent(id)}`;

export type LetterAddress = {
  type: TasmioDocumentType;
  step: DocumentStep;
  /** Null for a document that is still to be created. */
  id: LetterId | null;
  model: string;
  intent: "create" | "import";
  /** The saved CV to draft the document from. */
  cvId: number | null;
};

/** The editor's address, or the sentence that says what is wrong with it. */
export const readLetterAddress = (
  params: { type?: string; step?: string },
  query: URLSearchParams,
): LetterAddress | { error: string } => {
  /** Undefined when the parameter is absent, null when it is invalid. */
  const read = <Value>(name: string, parse: (text: string) => Value | null) => {
    const text = query.get(name);
    return text === null ? undefined : parse(text);
  };
  const { type } = params;
  const step = documentSteps.find((known) => known === params.step);
  const id = read("id", parseSavedId);
  const localId = read("localId", parseDraftId);
  const cvId = read("cvId", parseSavedId);
  const model = query.get("model") ?? "classique";
  const intent = query.get("intent") ?? "create";

  if (!isTasmioDocumentType(type)) return { error: "Type de document TASMIO invalide." };
  if (!step) return { error: "Étape de document TASMIO invalide." };
  if (id === null) return { error: "Identifiant de document TASMIO invalide." };
  if (localId === null) return { error: "Identifiant de brouillon TASMIO invalide." };
  if (!documentModels.some((known) => known.model === model)) return { error: "Modèle de document TASMIO invalide." };
  if (intent !== "create" && intent !== "import") return { error: "Intention de création TASMIO invalide." };
  if (cvId === null) return { error: "Identifiant de CV TASMIO invalide." };
  return { type, step, id: localId ?? id ?? null, model, intent, cvId: cvId ?? null };
};

/** Where an address without a document leads instead: the import, or the first step. */
export const redirectOf = ({ type, step, id, intent, cvId }: LetterAddress) => {
  if (id !== null) return null;
  if (intent === "import") return `${cvImportPath}?kind=${type}`;
  if (step === "document") return null;
  return `/espace/tasmio/assistant-document/${type}/document?intent=create${cvId === null ? "" : `&cvId=${cvId}`}`;
};
