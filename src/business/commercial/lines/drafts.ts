import { isSameValue } from "@/core/values/isSameValue";
import { type CommercialDocumentLine, createEmptyLine, isFilledLine } from "./formLines";
import { type FormDocument, toLinePayload } from "./savePayloads";

/** A document’s fields as its form holds them. */
export type DocumentContent = FormDocument & { documentDate: string };

const plainLine = (line: CommercialDocumentLine): CommercialDocumentLine => {
  const { quantity, unitPrice, discountRate, ...payload } = toLinePayload(line);
  return {
    ...line,
    ...payload,
    quantity: String(quantity),
    unitPrice: String(unitPrice),
    discountRate: String(discountRate),
    taxRate: "0",
  };
};

/**
 * The content in the shape in which it comes back from the platform, so that the two can be compared: without its empty
 * lines, nor what is half typed in a text.
 */
export const toDraft = ({ partnerId, documentDate, validUntil, notes, lines }: DocumentContent): DocumentContent => ({
  partnerId,
  documentDate,
  validUntil,
  notes: notes.trim() && notes,
  lines: lines.filter(isFilledLine).map(plainLine),
});

/** Puts a draft into the form. What it leaves as it was keeps its text as it is typed; the empty lines come last. */
export const applyDraft = (form: DocumentContent, draft: DocumentContent): DocumentContent => {
  const shown = new Map(form.lines.map((line) => [line.uid, line]));
  const lines = draft.lines.map((line) => {
    const before = shown.get(line.uid);
    return before && isSameValue(plainLine(before), line) ? before : line;
  });
  const drafted = new Set(lines.map(({ uid }) => uid));
  const empty = form.lines.filter((line) => !isFilledLine(line) && !drafted.has(line.uid));
  return {
    ...draft,
    notes: draft.notes === "" && form.notes.trim() === "" ? form.notes : draft.notes,
    lines: lines.length + empty.length > 0 ? [...lines, ...empty] : [createEmptyLine()],
  };
};
