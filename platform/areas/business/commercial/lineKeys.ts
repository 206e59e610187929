import { randomUUID } from "node:crypto";
import type { DocumentLinePayload, DocumentLineRecord } from "@/business/commercial/records/documentLine";
import { isSameValue } from "@/core/values/isSameValue";

type SentLine = Pick<DocumentLinePayload, "uid" | "description">;
type StoredLine = SentLine & { uid: string };

/** How a line without a key is found among the stored ones: as it was, under its name, or renamed in its place. */
const likenesses: ((line: SentLine, stored: StoredLine, isInPlace: boolean) => boolean)[] = [
  (line, stored) => isSameValue({ ...stored, ...line, uid: stored.uid }, stored),
  (line, stored) => line.description === stored.description,
  (line, { uid, description, ...others }, isInPlace) =>
    isInPlace && isSameValue({ ...others, ...line, uid, description }, { ...others, uid, description }),
];

/**
 * Lines keep the key of the form that added them, by which every window knows them. Earlier installed applications send
 * none: their lines take it from the stored ones.
 */
export const keyLines = <Line extends SentLine>(lines: Line[], storedLines: StoredLine[]) => {
  const left = new Set(storedLines);
  const uids = lines.map(({ uid }) => uid);
  const isSameLength = lines.length === storedLines.length;
  for (const isLike of likenesses)
    for (const [place, line] of lines.entries()) {
      if (uids[place]) continue;
      const found = [...left].find((stored) => isLike(line, stored, isSameLength && stored === storedLines[place]));
      uids[place] = found?.uid;
      if (found) left.delete(found);
    }
  return lines.map((line, place) => ({ ...line, uid: uids[place] ?? randomUUID() }));
};

/** The lines of documents that were stored before they had keys take one from their number. */
export const withLineKeys = <Document extends { lines: DocumentLineRecord[] }>(document: Document): Document => ({
  ...document,
  lines: document.lines.map((line) => ({ ...line, uid: line.uid ?? `line-${line.id}` })),
});
