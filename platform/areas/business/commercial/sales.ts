import { isDeepStrictEqual } from "node:util";
import { dayOf } from "@platform/core/calendar/todayOf";
import { nextNumber } from "@platform/core/numbering";
import { Refusal } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import type { DocumentLineRecord } from "@/business/commercial/records/documentLine";
import type { QuotePayload, SalesDocument } from "@/business/commercial/records/salesDocument";
import { partners } from "../partenaires/partnerRecords";
import {
  buildContent,
  customerDetails,
  requireAction,
  requireCompleteLines,
  requireCurrency,
  requireFullYears,
  type StoredDocument,
} from "./documentContent";
import { type Author, type HistoryAction, recordEvent } from "./history";
import { addInvoice } from "./invoices";

export type StoredSale = StoredDocument &
  Omit<SalesDocument, "lines" | "invoice"> & {
    invoiceId?: number;
    /** The moves that took this order out of the stock. */
    stockMoveIds: number[];
  };
export const sales = collection<StoredSale>()("salesDocuments", "id");

export const addQuote = (author: Author, input: QuotePayload) => {
  const draft = { number: null, documentType: "quote", status: "draft", updatedAt: author.date } as const;
  const sale = author.own(sales).add({ ...readQuote(author, input), ...draft, stockMoveIds: [] });
  record(author, sale, "create", "Devis créé.");
  return sale;
};

export const updateQuote = (author: Author, sale: StoredSale, input: QuotePayload) => {
  requireAction("ventes", sale, "edit");
  requireCurrency(input.currency, sale.currency);
  const content = { ...readQuote(author, input, sale.lines), ...customerOfSent(sale, input) };
  // A form saves once more before each step: the history of a sent quote must not say that it was changed.
  if (isDeepStrictEqual({ ...sale, ...content }, sale)) return sale;
  return change(author, sale, content, "update", "Devis modifié.");
};

/** A sent quote keeps the customer’s details with which it left. */
const customerOfSent = (sale: StoredSale, { partnerId }: QuotePayload) => {
  if (sale.status === "draft" || sale.partnerId !== partnerId) return {};
  const { partnerName, partnerCompany, partnerEmail, partnerPhone } = sale;
  return { partnerName, partnerCompany, partnerEmail, partnerPhone };
};

export const sendQuote = (author: Author, sale: StoredSale) => {
  requireAction("ventes", sale, "send");
  const final = finalize(author, sale);
  return change(author, sale, { ...final, status: "quote_sent" }, "send", `Devis ${final.number} marqué comme envoyé.`);
};

export const confirmQuote = (author: Author, sale: StoredSale) => {
  requireAction("ventes", sale, "confirm");
  const order = { ...finalize(author, sale), status: "confirmed", documentType: "order" } as const;
  return change(author, sale, order, "confirm", `Devis ${order.number} confirmé en commande.`);
};

export const cancelSale = (author: Author, sale: StoredSale) => {
  requireAction("ventes", sale, "cancel");
  return change(author, sale, { status: "cancelled" }, "cancel", "Document annulé.");
};

export const returnSaleToDraft = (author: Author, sale: StoredSale) => {
  requireAction("ventes", sale, "backToDraft");
  return change(
    author,
    sale,
    { ...customerDetails(author.own(partners).get(sale.partnerId)), status: "draft", documentType: "quote" },
    "back_to_quote",
    "Document remis en brouillon.",
  );
};

/** A quote that went back to draft keeps its number: deleting it would leave a gap in the series. */
export const deleteQuote = (author: Author, sale: StoredSale) => {
  requireAction("ventes", sale, "delete");
  if (sale.number !== null)
    throw new Refusal(
      409,
      "invalidState",
      `Le devis ${sale.number} est déjà numéroté : annulez-le au lieu de le supprimer.`,
    );
  author.own(sales).remove(sale.id);
  record(author, sale, "delete", `Brouillon #${sale.id} supprimé.`);
};

/** Returns a draft invoice with the order’s own amounts, whatever has happened to prices and taxes since. */
export const invoiceOrder = (author: Author, sale: StoredSale, dueDate: string | null = null) => {
  requireAction("ventes", sale, "invoice");
  const { id, espaceId, number, status, documentType, orderDate, validUntil, stockMoveIds, updatedAt, ...content } =
    sale;
  const dates = { issueDate: dayOf(author.own, author.date), dueDate };
  const customer = customerDetails(author.own(partners).get(sale.partnerId));
  const orderId = stockMoveIds.length > 0 ? id : null;
  const message = `Facture créée depuis la commande ${number}.`;
  const invoice = addInvoice(author, { ...content, ...customer, ...dates, orderId }, message);
  change(author, sale, { status: "invoiced", invoiceId: invoice.id }, "invoice", message);
  return invoice;
};

const readQuote = ({ own }: Author, input: QuotePayload, storedLines?: DocumentLineRecord[]) => ({
  ...buildContent(own, "ventes", input, storedLines),
  orderDate: input.orderDate,
  validUntil: input.validUntil,
});

/** A quote is numbered when it first leaves the draft state, so that abandoned drafts leave no gap. */
const finalize = ({ own }: Author, sale: StoredSale) => {
  const lines = requireCompleteLines(own, "ventes", sale);
  const { orderDate, validUntil, number } = sale;
  requireFullYears({ orderDate, validUntil });
  return { lines, number: number ?? nextNumber(own, `DEV-${orderDate.slice(0, 4)}`) };
};

const change = (
  author: Author,
  sale: StoredSale,
  changes: Partial<StoredSale>,
  action: HistoryAction,
  message: string,
) => {
  record(author, sale, action, message);
  return author.own(sales).change(sale.id, { ...changes, updatedAt: author.date });
};

const record = (author: Author, { id }: StoredSale, action: HistoryAction, message: string) =>
  recordEvent(author, { module: "ventes", documentId: id, action, message });
