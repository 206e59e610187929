import { randomUUID } from "node:crypto";
import type { DocumentLineRecord } from "@/business/commercial/records/documentLine";

type NamedLine = Pick<DocumentLineRecord, "description">;

/**
 * Lines keep the key of the form that added them, by which every window knows them. Earlier installed applications send
 * none: their lines keep that of the stored one that says the same.
 */
export const keyLines = <Line extends NamedLine & { uid?: string }>(
  lines: Line[],
  storedLines: (NamedLine & { uid: string })[],
) => {
  const left = new Set(storedLines);
  return lines.map((line) => {
    const stored = [...left].find(({ description }) => description === line.description);
    if (stored) left.delete(stored);
    return { ...line, uid: line.uid ?? stored?.uid ?? randomUUID() };
  });
};

/** The lines of documents that were stored before they had keys take one from their number. */
export const withLineKeys = <Document extends { lines: DocumentLineRecord[] }>(document: Document): Document => ({
  ...document,
  lines: document.lines.map((line) => ({ ...line, uid: line.uid ?? `line-${line.id}` })),
});
