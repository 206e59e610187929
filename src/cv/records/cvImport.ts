/*
 * Names the kinds, languages and stages of an import and turns its untyped result into a union
 * told apart by `kind`. The constant arrays are the source of the types, so a value added to one
 * widens its type as well. The parser throws on the first part that doesn't fit.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import type { TasmioDocumentContent, TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { isTasmioDocumentType } from "./isTasmioDocument";
import { type CvSavePayload, hasCvParts } from "./savePayloads";

export const cvImportKinds = ["cv", "lettre", "demande"] as const;
export type CvImportKind = (typeof cvImportKinds)[number];

export const cvImportLanguages = ["fr", "en"] as const;
export type CvImportLanguage = (typeof cvImportLanguages)[number];

export const cvImportStages = ["uploaded", "forwarding", "processing", "finalizing", "completed", "failed"] as const;
export type CvImportStage = (typeof cvImportStages)[number];

export type CvImportResult =
  | { kind: "cv"; stepData: object; cvDocument: CvSavePayload }
  | { kind: TasmioDocumentType; titre?: string; contenu: TasmioDocumentContent };

/** The keys of a letter are open, as those of a saved one. */
const isLetterContent = (value: unknown): value is TasmioDocumentContent => isPlainObject(value);

export const parseCvImportResult = (value: unknown): CvImportResult => {
  if (!isPlainObject(value)) throw new Error("Résultat d’import Tasmio invalide.");
  const { kind, stepData, cvDocument, titre, contenu } = value;
  // Letters and job requests leave here, so the checks below concern a CV alone.
  if (isTasmioDocumentType(kind)) {
    if (!isLetterContent(contenu)) throw new Error("Contenu du document importé manquant.");
    // A title that isn't text is dropped, not refused: the key is then absent and the reader must
    // supply a title.
    return { kind, contenu, ...(typeof titre === "string" && { titre }) };
  }
  if (kind !== "cv") throw new Error("Type du résultat d’import Tasmio invalide.");
  if (!isPlainObject(stepData)) throw new Error("stepData manquant dans le résultat CV.");
  if (!isPlainObject(cvDocument)) throw new Error("cvDocument manquant dans le résultat CV.");
  // Finds the first absent part in this order, to name it in the error: with `content` present and
  // both others absent, the message says `cvDocument.render`.
  const missing = ["content", "render", "layout"].find((part) => !isPlainObject(cvDocument[part]));
  if (!hasCvParts(cvDocument)) throw new Error(`cvDocument.${missing} manquant dans le résultat CV.`);
  return { kind, stepData, cvDocument };
};
