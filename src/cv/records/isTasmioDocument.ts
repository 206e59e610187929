import { isPlainObject } from "@/core/values/isPlainObject";
import type { TasmioDocument, TasmioDocumentType } from "@/documents/records/tasmioDocument";

export const isTasmioDocumentType = (value: unknown): value is TasmioDocumentType =>
  value === "lettre" || value === "demande";

/** Whether a value from the server or from local storage has the shape of a letter or a job request. */
export const isTasmioDocument = (value: unknown): value is TasmioDocument =>
  isPlainObject(value) &&
  isTasmioDocumentType(value.type) &&
  [value.documentId, value.espaceId].every(Number.isSafeInteger) &&
  [value.titre, value.modele, value.dateCreation, value.dateModification].every((text) => typeof text === "string") &&
  [value.contenu, value.apparence].every(isPlainObject);
