import { isSameValue } from "@/core/values/isSameValue";
import { findFormerPlaces } from "@/ui/form/findFormerPlaces";
import type { CommercialDocumentLine } from "./formLines";

type Line = CommercialDocumentLine;

const isSame = (one: Line, other: Line) => isSameValue({ ...one, uid: "" }, { ...other, uid: "" });
const comparison = {
  isSame,
  textOf: ({ description }: Line) => description,
  isSameBesideText: (one: Line, other: Line) => isSame({ ...one, description: "" }, { ...other, description: "" }),
};

/** The stored lines under the keys by which this window knows them, since each save numbers them anew. */
export const keepLineKeys = (stored: Line[], known: Line[]) => {
  const places = findFormerPlaces(stored, known, comparison);
  return stored.map((line, index) => ({ ...line, uid: known[places[index] ?? -1]?.uid ?? line.uid }));
};
