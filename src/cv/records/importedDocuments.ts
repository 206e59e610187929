import { createDocumentFromModel } from "@/documents/records/createDocument";
import { buildPayloadFromCv } from "@/documents/records/normalizeCv";
import type { CvImportKind, CvImportResult } from "./cvImport";
import type { CvSavePayload } from "./savePayloads";

/** The analysis calls a referee's organisation `entreprise`; a CV calls it `espace`. */
export const toImportedCv = ({ content, ...parts }: CvSavePayload) => {
  const references = content.references?.map((reference) =>
    "entreprise" in reference ? { ...reference, espace: String(reference.entreprise ?? "") } : reference,
  );
  return buildPayloadFromCv({ ...parts, content: { ...content, references: references ?? [] } }).cv;
};

/** The name without its last extension. A point that opens the name starts none. */
export const importedDocumentTitle = (fileName: string) => {
  const name = fileName.trim();
  if (!name) throw new Error("Le nom du fichier importé est obligatoire.");
  const point = name.lastIndexOf(".");
  return point > 0 ? name.slice(0, point).trim() : name;
};

type ImportedLetter = Exclude<CvImportResult, { kind: "cv" }>;

/** The title is printed above the letter: the file’s name replaces it only where the letter has none. */
export const toImportedLetter = ({ kind, titre, contenu }: ImportedLetter, fileName: string) => ({
  ...createDocumentFromModel(kind, "classique", titre || importedDocumentTitle(fileName), null),
  contenu,
});

/** A number names a saved document, a text a draft on the device. */
export const documentEditorPath = (kind: CvImportKind, id: number | string) => {
  const editor = kind === "cv" ? "assistant-cv/infos" : `assistant-document/${kind}/document`;
  return `/espace/tasmio/${editor}?${typeof id === "number" ? "id" : "localId"}=${encodeURIComponent(id)}`;
};
