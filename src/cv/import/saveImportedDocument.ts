import { requestEspaceJson } from "@/core/api/apiClient";
import { createOnce } from "@/core/api/requestInits";
import { createLocalCvDraft } from "../drafts/localCvDrafts";
import { createLocalDocumentDraft } from "../drafts/localDocumentDrafts";
import type { CvImportResult } from "../records/cvImport";
import { toImportedCv, toImportedLetter } from "../records/importedDocuments";
import { readTasmioDocument } from "../tasmioApi";
import { saveImportedCv } from "./cvImportApi";

type Imported = { importId: string; espaceId: number | null; result: CvImportResult; fileName: string | null };

/** Sent under the import's id, so that a reload, a lost answer or a second tab makes no second document. */
const save = async ({ importId, espaceId, result, fileName }: Imported) => {
  if (result.kind === "cv") {
    const cv = toImportedCv(result.cvDocument);
    return espaceId === null ? createLocalCvDraft(cv).id : saveImportedCv(espaceId, cv, importId);
  }
  if (fileName === null) throw new Error("Le nom du fichier importé est introuvable pendant la finalisation.");
  const letter = toImportedLetter(result, fileName);
  if (espaceId === null) return createLocalDocumentDraft(letter).id;
  // Not aborted by a change of workspace: the letter might be saved, and then saved again on the way back.
  const saved = await requestEspaceJson("/tasmio/documents", espaceId, createOnce(letter, importId));
  return readTasmioDocument(saved).documentId;
};

/** By import. They outlive the page, which may be left and opened again while its request runs. */
const savings = new Map<string, Promise<number | string>>();

/** Creates the document of an import once, and gives its id: a number in a workspace, a local draft's text without. */
export const saveImportedDocument = (imported: Imported) => {
  const saving = savings.get(imported.importId) ?? save(imported);
  savings.set(imported.importId, saving);
  saving.catch(() => savings.delete(imported.importId));
  return saving;
};
