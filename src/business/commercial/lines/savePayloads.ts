import type { DocumentLinePayload } from "../records/documentLine";
import type { InvoicePayload } from "../records/invoice";
import type { QuotePayload } from "../records/salesDocument";
import { parseAmountText } from "../records/totals";
import { type CommercialModule, incompleteTexts } from "../records/workflow";
import { type CommercialDocumentLine, isFilledLine } from "./formLines";

/** What the form edits, besides the document’s date. */
export type FormDocument = {
  partnerId: number | null;
  /** A quote’s end of validity or an invoice’s due date; empty when there is none. */
  validUntil: string;
  notes: string;
  /** Never empty. */
  lines: CommercialDocumentLine[];
};

export type DocumentPayload = QuotePayload | InvoicePayload;

export const toLinePayload = (line: CommercialDocumentLine): DocumentLinePayload => ({
  uid: line.uid,
  articleId: line.articleId,
  description: line.description.trim(),
  quantity: parseAmountText(line.quantity, "line_quantity"),
  unitPrice: parseAmountText(line.unitPrice, "line_unit_price"),
  discountRate: parseAmountText(line.discountRate, "line_discount_rate"),
  taxId: line.taxId,
});

/** Saves whatever has been filled in, also without a partner. */
export const buildAutosavePayload = (
  form: FormDocument,
  currency: string,
  module: CommercialModule,
  date: string,
): DocumentPayload => {
  const { partnerId, notes } = form;
  const deadline = form.validUntil || null;
  const content = { notes, lines: form.lines.filter(isFilledLine).map(toLinePayload), currency, autoSave: true };
  return module === "ventes"
    ? { partnerId, documentType: "quote", orderDate: date, validUntil: deadline, ...content }
    : { partnerId, issueDate: date, dueDate: deadline, ...content };
};

/** The save before a workflow action. Throws the sentence that says what the document lacks. */
export const buildExplicitPayload = (
  form: FormDocument,
  currency: string,
  module: CommercialModule,
  date: string,
  defaultTaxId: number | null,
): DocumentPayload => {
  if (form.partnerId === null) throw new Error(incompleteTexts[module].partner);
  const lines = form.lines.filter(({ description }) => description.trim());
  if (defaultTaxId !== null && lines.some(({ taxId }) => taxId === null)) throw new Error(incompleteTexts.tax);
  if (lines.some(({ discountRate }) => Number(discountRate) > 100)) throw new Error(incompleteTexts.discount);
  // Somebody has begun such a line: leaving it out would confirm something else than what the screen shows.
  if (form.lines.some((line) => !line.description.trim() && isFilledLine(line)))
    throw new Error(incompleteTexts.description);
  if (lines.length === 0) throw new Error(incompleteTexts[module].lines);
  return { ...buildAutosavePayload({ ...form, lines }, currency, module, date), autoSave: false };
};
