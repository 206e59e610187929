import { formatBytes } from "../../format";

const maxDocuments = 10;
const maxDocumentSize = 5 * 1024 ** 2;

const isSameDocument = (one: File, other: File) =>
  one.name === other.name && one.size === other.size && one.lastModified === other.lastModified;

/** The list with the new files added, or the reason why none of them is. */
export const addDocuments = (documents: File[], files: File[]) => {
  const added = files.filter((file) => !documents.some((document) => isSameDocument(document, file)));
  if (added.some(({ size }) => size > maxDocumentSize))
    return { documents, error: "Chaque justificatif doit faire 5 Mo maximum." };
  if (documents.length + added.length > maxDocuments)
    return { documents, error: "Vous pouvez ajouter jusqu’à 10 justificatifs." };
  return { documents: [...documents, ...added], error: "" };
};

export const verificationFileSizeText = (bytes: number) =>
  bytes < 1024 ** 2 ? `${Math.max(1, Math.round(bytes / 1024))} Ko` : formatBytes(bytes);
