import { findFormerPlaces } from "@/ui/form/findFormerPlaces";
import { isSameValue } from "@/ui/form/mergeChanges";
import type { CommercialDocumentLine } from "./formLines";

type Line = CommercialDocumentLine;

const isSameLine = (one: Line, other: Line) => isSameValue({ ...one, uid: "" }, { ...other, uid: "" });

/** The stored lines under the keys by which this window knows them, since each save numbers them anew. */
export const keepLineKeys = (stored: Line[], known: Line[]) => {
  const places = findFormerPlaces(stored, known, isSameLine, ({ description }) => description);
  return stored.map((line, index) => ({ ...line, uid: known[places[index] ?? -1]?.uid ?? line.uid }));
};
