import { isInvoice, type StoredDocument } from "../readDocument";
import type { DocumentLineRecord } from "../records/documentLine";
import type { InvoiceDetail } from "../records/invoice";
import type { SalesDocument } from "../records/salesDocument";
import { parseAmountText } from "../records/totals";
import { type CommercialDocumentLine, createEmptyLine } from "./formLines";
import type { FormDocument } from "./savePayloads";

/** A stored document, as the form opens it. */
export type LoadedDocument = FormDocument & {
  id: number;
  documentDate: string;
  currency: string;
  status: string;
  updatedAt: string | undefined;
  accountingEntryId: number | null;
};

export const salesDocumentToForm = (sale: SalesDocument): LoadedDocument => {
  if (!sale.id) throw new Error("sales_order_id_missing");
  if (sale.partnerId === undefined) throw new Error("sales_order_partner_missing");
  if (!sale.lines) throw new Error("sales_order_lines_missing");
  return {
    id: sale.id,
    documentDate: requireText(sale.orderDate, "order_date_missing"),
    partnerId: sale.partnerId,
    validUntil: requireText(sale.validUntil ?? "", "valid_until_invalid"),
    notes: requireText(sale.notes ?? "", "notes_invalid"),
    currency: requireText(sale.currency, "currency_missing"),
    status: requireText(sale.status, "status_missing"),
    updatedAt: sale.updatedAt,
    accountingEntryId: null,
    lines: toFormLines(sale.lines),
  };
};

export const invoiceDetailToForm = ({ invoice, lines }: InvoiceDetail): LoadedDocument => ({
  id: invoice.id,
  // These dates may come with a time, which a date input can’t hold.
  documentDate: invoice.issueDate.slice(0, 10),
  validUntil: invoice.dueDate?.slice(0, 10) ?? "",
  partnerId: invoice.partnerId,
  notes: invoice.notes ?? "",
  currency: invoice.currency,
  status: invoice.status,
  updatedAt: invoice.updatedAt,
  accountingEntryId: invoice.accountingEntryId,
  lines: toFormLines(lines),
});

export const storedToForm = (document: StoredDocument) =>
  isInvoice(document)
    ? invoiceDetailToForm({ invoice: document, lines: document.lines ?? [] })
    : salesDocumentToForm(document);

const toFormLines = (lines: DocumentLineRecord[]) => (lines.length > 0 ? lines.map(toFormLine) : [createEmptyLine()]);

const toFormLine = (line: DocumentLineRecord): CommercialDocumentLine => ({
  uid: line.uid,
  articleId: line.articleId ?? null,
  description: requireText(line.description, "line_description_missing"),
  quantity: String(parseAmountText(line.quantity, "line_quantity")),
  unitPrice: String(parseAmountText(line.unitPrice, "line_unit_price")),
  discountRate: String(parseAmountText(line.discountRate, "line_discount_rate")),
  taxRate: String(parseAmountText(line.taxRate, "line_tax_rate")),
  taxId: line.taxId ?? null,
});

const requireText = (value: unknown, code: string) => {
  if (typeof value !== "string") throw new Error(code);
  return value;
};
