import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { type LetterId, parseLetterId } from "../letters/letterAddress";
import { isTasmioDocumentType } from "../records/isTasmioDocument";

type PreviewRoute = { id: string } | { documentType: TasmioDocumentType; documentId: LetterId } | { problem: string };

/** The CV or the letter that the preview's address names, or what is wrong with that address. */
export const readPreviewRoute = (documentType: string | undefined, id = ""): PreviewRoute => {
  if (documentType === "cv") return id ? { id } : { problem: "L’identifiant du CV est absent de la route." };
  if (!isTasmioDocumentType(documentType)) return { problem: "Type de document TASMIO invalide." };
  const documentId = parseLetterId(id);
  return documentId === null ? { problem: "Identifiant de document TASMIO invalide." } : { documentType, documentId };
};
