import { isPositiveInteger, parseId } from "@/core/records/parseId";
import { wordOf } from "@/core/values/words";
import { isInvoice, readDocument, type StoredDocument } from "../readDocument";
import type { CommercialDocument, DocumentLineRecord } from "../records/documentLine";
import type { Invoice } from "../records/invoice";
import type { SalesDocument } from "../records/salesDocument";
import { commercialStatusWords } from "../records/workflow";

export type PreviewSource = "invoice" | "salesOrder";

/** What is printed of a quote, an order or an invoice. */
export type CommercialDocumentPreview = Omit<CommercialDocument, "id" | "partnerId"> & {
  documentId: number;
  label: string;
  status: string;
  statusLabel: string;
  dates: [label: string, date: string | null][];
};

export type CommercialDocumentPreviewLine = { lineId: number } & Pick<
  DocumentLineRecord,
  "description" | "quantity" | "unitPrice" | "discountRate" | "total"
>;

export type LoadedPreview = {
  document: StoredDocument;
  preview: CommercialDocumentPreview;
  lines: CommercialDocumentPreviewLine[];
};

export const invoiceLoadFailure = "Chargement de la facture impossible";

export const loadCommercialDocumentPreview = async (source: PreviewSource, idText: string): Promise<LoadedPreview> => {
  const id = parseId(idText);
  const isSale = source === "salesOrder";
  if (!id) throw new Error(isSale ? "L’identifiant de la vente est invalide." : invoiceLoadFailure);
  const document = await readDocument(isSale ? "ventes" : "facturation", id);
  if (!document.lines) throw new Error("ventes_commandes_lines_missing");
  return {
    document,
    preview: isInvoice(document) ? invoiceToPreview(document) : salesDocumentToPreview(document),
    lines: document.lines.map((line) => toPreviewLine(line, isSale ? "sales_line_id" : "invoice_line_id")),
  };
};

export const documentTitle = ({ number, label, documentId }: CommercialDocumentPreview) =>
  number ?? `${label} #${documentId}`;

const invoiceToPreview = (invoice: Invoice): CommercialDocumentPreview => ({
  ...invoice,
  documentId: invoice.id,
  label: "Facture",
  statusLabel: wordOf(commercialStatusWords.facturation, invoice.status),
  dates: [
    ["Date facture", invoice.issueDate],
    ["Échéance", invoice.dueDate],
  ],
});

const salesDocumentLabel = ({ documentType, status }: SalesDocument) =>
  documentType === "order" || ["confirmed", "partially_delivered", "delivered", "invoiced"].includes(status)
    ? "Bon de commande"
    : "Devis";

const salesDocumentToPreview = (sale: SalesDocument): CommercialDocumentPreview => {
  requireValid({
    sales_order_id: isPositiveInteger(sale.id),
    document_type: isText(sale.documentType),
    status: isText(sale.status),
    number: isTextOrNull(sale.number),
    partner_name: isTextOrNull(sale.partnerName),
    partner_company: isTextOrNull(sale.partnerCompany),
    partner_email: isTextOrNull(sale.partnerEmail),
    partner_phone: isTextOrNull(sale.partnerPhone),
    valid_until: isTextOrNull(sale.validUntil),
    subtotal: Number.isFinite(sale.subtotal),
    discount_total: Number.isFinite(sale.discountTotal),
    tax_total: Number.isFinite(sale.taxTotal),
    total: Number.isFinite(sale.total),
    notes: isTextOrNull(sale.notes),
    currency: isText(sale.currency),
  });
  const label = salesDocumentLabel(sale);
  return {
    ...sale,
    documentId: sale.id,
    label,
    statusLabel: wordOf(commercialStatusWords.ventes, sale.status),
    dates: [
      [`Date ${label.toLowerCase()}`, sale.orderDate],
      ["Validité", sale.validUntil],
    ],
  };
};

const toPreviewLine = (line: DocumentLineRecord, idField: string) => {
  const { id, description, quantity, unitPrice, discountRate, total } = line;
  requireValid({
    [idField]: isPositiveInteger(id),
    // Blank in a draft that isn’t finished.
    line_description: typeof description === "string",
    line_quantity: Number.isFinite(quantity),
    line_unit_price: Number.isFinite(unitPrice),
    line_total: Number.isFinite(total),
  });
  return { lineId: id, description, quantity, unitPrice, discountRate, total };
};

const isText = (value: unknown) => typeof value === "string" && value.trim() !== "";
const isTextOrNull = (value: unknown) => value === null || isText(value);

const requireValid = (checks: Record<string, boolean>) => {
  const failed = Object.keys(checks).find((field) => !checks[field]);
  if (failed) throw new Error(`${failed}_invalid`);
};
