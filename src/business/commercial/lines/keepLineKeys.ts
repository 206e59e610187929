import { isSameValue } from "@/ui/form/mergeChanges";
import type { CommercialDocumentLine } from "./formLines";

type Line = CommercialDocumentLine;

const isSameLine = (one: Line, other: Line) => isSameValue({ ...one, uid: "" }, { ...other, uid: "" });

/**
 * The stored lines under the keys by which this window knows them, since each save numbers them anew. A line that isn't
 * found as it was takes the place of the one that has gone after its predecessor; any other is new.
 */
export const keepLineKeys = (stored: Line[], known: Line[]) => {
  const left = new Set(known);
  const found = stored.map((line) => {
    const same = [...left].find((candidate) => isSameLine(candidate, line));
    if (same) left.delete(same);
    return same;
  });
  let previous = -1;
  return stored.map((line, index) => {
    const next = known[previous + 1];
    const match = found[index] ?? (next && left.has(next) ? next : undefined);
    if (!match) return line;
    left.delete(match);
    previous = known.indexOf(match);
    return { ...line, uid: match.uid };
  });
};
