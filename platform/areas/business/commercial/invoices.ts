import { todayOf } from "@platform/core/calendar/todayOf";
import { nextNumber } from "@platform/core/numbering";
import { invalidField } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import type { DocumentLineRecord } from "@/business/commercial/records/documentLine";
import type { Invoice, InvoicePayload, InvoicePayment } from "@/business/commercial/records/invoice";
import { roundMoney } from "@/business/commercial/records/totals";
import { allowsAction } from "@/business/commercial/records/workflow";
import { formatAccountingAmount, shownAmount } from "@/core/values/accountingAmount";
import { sumAmounts } from "@/core/values/amounts";
import { addDays } from "../../comptabilite/books/periods";
import { announceIssuedInvoice } from "../../marketing/envois/triggers";
import { partners } from "../partenaires/partnerRecords";
import {
  buildContent,
  customerDetails,
  type DocumentContent,
  requireAction,
  requireCompleteLines,
  requireCurrency,
  requireFullYears,
  type StoredDocument,
} from "./documentContent";
import { type Author, type HistoryAction, recordEvent } from "./history";
import { postInvoice, postPayment, unpostCorrected, unpostInvoice } from "./invoiceAccounting";

export type StoredInvoice = StoredDocument &
  Omit<Invoice, "paidTotal" | "remainingAmount"> & { payments: (InvoicePayment & { receiptNumber: string })[] };
export const invoices = collection<StoredInvoice>()("invoices", "id");

type InvoiceContent = DocumentContent & Pick<Invoice, "issueDate" | "dueDate" | "orderId">;

export const readInvoice = (
  { own }: Author,
  input: InvoicePayload,
  storedLines?: DocumentLineRecord[],
): InvoiceContent => ({
  ...buildContent(own, "facturation", input, storedLines),
  issueDate: input.issueDate,
  dueDate: input.dueDate,
});

/** Nothing is due on an invoice that can’t be paid: a draft, or one that was cancelled or refunded. */
export const balanceOf = ({ payments, status, total }: StoredInvoice) => {
  const paidTotal = sumAmounts(payments.map(({ amount }) => amount));
  return { paidTotal, remainingAmount: allowsAction("facturation", status, "pay") ? roundMoney(total - paidTotal) : 0 };
};

export const addInvoice = (author: Author, content: InvoiceContent, message = "Facture créée.") => {
  const draft = { number: null, status: "draft", accountingEntryId: null, updatedAt: author.date } as const;
  const invoice = author.own(invoices).add({ ...content, ...draft, payments: [] });
  recordEvent(author, { module: "facturation", documentId: invoice.id, action: "create", message });
  return invoice;
};

export const updateInvoice = (author: Author, invoice: StoredInvoice, input: InvoicePayload) => {
  requireAction("facturation", invoice, "edit");
  requireCurrency(input.currency, invoice.currency);
  return change(author, invoice, readInvoice(author, input, invoice.lines), "update", "Facture modifiée.");
};

/** The first issue numbers the invoice; it keeps that number for good. */
export const issueInvoice = (author: Author, invoice: StoredInvoice) => {
  requireAction("facturation", invoice, "confirm");
  const lines = requireCompleteLines(author.own, "facturation", invoice);
  const { issueDate } = invoice;
  requireFullYears({ issueDate, dueDate: invoice.dueDate });
  // The date of an invoice that was taken back may have moved past the day on which it was due.
  const isDueLater = invoice.dueDate !== null && invoice.dueDate >= issueDate.slice(0, 10);
  const dueDate = isDueLater ? invoice.dueDate : dueDateByTerms(author, invoice);
  const number = invoice.number ?? nextNumber(author.own, `FAC-${issueDate.slice(0, 4)}`);
  unpostCorrected(author.own, invoice, author.date);
  const accountingEntryId = postInvoice(author.own, { ...invoice, lines, number, dueDate });
  announceIssuedInvoice(author.own, invoice);
  return change(
    author,
    invoice,
    // Nothing is left to pay on an invoice of 0.
    { lines, number, dueDate, accountingEntryId, status: invoice.total === 0 ? "paid" : "posted" },
    "issue",
    `Facture ${number} émise.`,
  );
};

/** The customer’s terms are a code like "30_days"; without such a delay, the invoice is due on its date. */
const dueDateByTerms = ({ own }: Author, { partnerId, issueDate }: StoredInvoice) => {
  const terms = own(partners).get(partnerId)?.conditionsPaiement ?? "";
  return addDays(issueDate.slice(0, 10), Number(/^(\d+)_days$/.exec(terms)?.[1] ?? 0));
};

export const cancelInvoice = (author: Author, invoice: StoredInvoice) => {
  requireAction("facturation", invoice, "cancel");
  unpostInvoice(author.own, invoice, author.date);
  return change(author, invoice, { status: "cancelled", accountingEntryId: null }, "cancel", "Facture annulée.");
};

export const returnInvoiceToDraft = (author: Author, invoice: StoredInvoice) => {
  requireAction("facturation", invoice, "backToDraft");
  unpostInvoice(author.own, invoice, author.date, null);
  return change(
    author,
    invoice,
    { ...customerDetails(author.own(partners).get(invoice.partnerId)), status: "draft", accountingEntryId: null },
    "back_to_draft",
    "Facture remise en brouillon.",
  );
};

export const payInvoice = (author: Author, invoice: StoredInvoice, payment: InvoicePayment) => {
  requireAction("facturation", invoice, "pay");
  requireCurrency(payment.currency, invoice.currency);
  const { remainingAmount } = balanceOf(invoice);
  // Who pays what pages show has paid it all.
  const isAllShown = payment.amount === shownAmount(remainingAmount, invoice.currency);
  const amount = isAllShown ? remainingAmount : roundMoney(payment.amount);
  const format = (value: number) => formatAccountingAmount(value, invoice.currency);
  if (amount > remainingAmount)
    throw invalidField("amount", `Le paiement dépasse le reste dû, qui est de ${format(remainingAmount)}.`);
  if (payment.receiptNumber !== null)
    throw invalidField("receiptNumber", "Le numéro du reçu est attribué automatiquement.");
  if (payment.paymentDate > todayOf(author.own))
    throw invalidField("paymentDate", "La date ne peut pas être dans le futur.");

  const receiptNumber = nextNumber(author.own, `REC-${payment.paymentDate.slice(0, 4)}`);
  const payments = [...invoice.payments, { ...payment, amount, receiptNumber }];
  const status = amount === remainingAmount ? "paid" : "partial";
  const accountingEntryId = postPayment(author.own, invoice, { ...payment, amount, receiptNumber });
  return change(
    author,
    invoice,
    { payments, status, accountingEntryId },
    "pay",
    `Paiement de ${format(amount)} enregistré, reçu ${receiptNumber}.`,
  );
};

const change = (
  author: Author,
  { id }: StoredInvoice,
  changes: Partial<StoredInvoice>,
  action: HistoryAction,
  message: string,
) => {
  recordEvent(author, { module: "facturation", documentId: id, action, message });
  return author.own(invoices).change(id, { ...changes, updatedAt: author.date });
};
