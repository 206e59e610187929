import * as v from "valibot";
import { calendarDate, currencyCode, fullDate, optionalText, requiredText } from "@/core/records/inputs";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import type { Words } from "@/core/values/words";
import { type CommercialDocument, type DocumentLineRecord, documentPayloadFields } from "./documentLine";

export type InvoiceStatus = "draft" | "posted" | "partial" | "paid" | "cancelled" | "refunded";

/** Whether an invoice counts in the figures: drafts don’t, nor those that were cancelled or refunded. */
export const isIssuedInvoice = ({ status }: Pick<Invoice, "status">) => ["posted", "partial", "paid"].includes(status);

export type Invoice = CommercialDocument & {
  status: InvoiceStatus;
  /** A date, or a UTC date and time. */
  issueDate: string;
  dueDate: string | null;
  paidTotal: number;
  remainingAmount: number;
  accountingEntryId: number | null;
  /** The order that took its goods out of the stock. */
  orderId?: number | null;
};

/** A draft or a cancelled invoice has no remainder: a 0 would read as paid. */
export const formatRemainder = (invoice: Pick<Invoice, "status" | "remainingAmount" | "currency">) =>
  isIssuedInvoice(invoice) ? formatAccountingAmount(invoice.remainingAmount, invoice.currency) : "-";

export type InvoiceDetail = { invoice: Invoice; lines: DocumentLineRecord[] };

export const invoicePayloadSchema = v.object({
  ...documentPayloadFields,
  issueDate: calendarDate,
  dueDate: v.nullable(calendarDate),
});
export type InvoicePayload = v.InferOutput<typeof invoicePayloadSchema>;

export const invoicePaymentSchema = v.object({
  amount: v.pipe(v.number(), v.minValue(0.01, "Le montant du paiement doit être supérieur à zéro.")),
  method: requiredText(40),
  paymentDate: fullDate,
  currency: currencyCode,
  notes: optionalText(2000),
  reference: optionalText(120),
  receiptNumber: optionalText(64),
});
export type InvoicePayment = v.InferOutput<typeof invoicePaymentSchema>;

export const paymentMethodWords = {
  cash: "Espèces",
  mobile_money: "Mobile Money",
  bank: "Banque",
} satisfies Words;

export type InvoiceReceipt = { receipt: { receiptNumber: string | null } };

export type InvoicingDashboardSummary = {
  invoices: number;
  paid: number;
  overdue: number;
  total: number;
  paidTotal: number;
  unpaidTotal: number;
};
