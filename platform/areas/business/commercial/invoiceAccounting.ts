import { dayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import type { InvoicePayment } from "@/business/commercial/records/invoice";
import { computeLineTotals, roundMoney } from "@/business/commercial/records/totals";
import { subtractAmounts, sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import type { AccountRole } from "../../comptabilite/books/defaultChart";
import { isFarAhead } from "../../comptabilite/books/periods";
import {
  cancelOperation,
  type Operation,
  type OperationLine,
  postOperation,
} from "../../comptabilite/books/postOperation";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import { articles } from "../articles/articleRecords";
import { taxes } from "../fiscal/taxRecords";
import type { StoredInvoice } from "./invoices";

const sourceOf = ({ id }: StoredInvoice) => ({
  sourceModule: "facturation",
  sourceEntityType: "invoice",
  sourceEntityId: id,
});

const operationOf = (invoice: StoredInvoice): Pick<Operation, "integration" | "source" | "partner"> => ({
  integration: "billingToAccounting",
  source: sourceOf(invoice),
  partner: invoice.partnerId === null ? undefined : { partenaireId: invoice.partnerId, type: "customer" },
});

/** The customer owes the total; each line is income, and each tax is owed to the State. Returns the entry’s id, if any. */
export const postInvoice = (own: Own, invoice: StoredInvoice) => {
  const { number, total, dueDate } = invoice;
  if (isFarAhead(own, invoice.issueDate))
    throw invalidField("issueDate", "La facture est datée dans plus d’un an : corrigez sa date.");
  const lines = invoice.lines.map((line) => {
    // With the rate of the day on which the line was priced.
    const { tax } = computeLineTotals({ ...line, taxId: 0 }, [{ taxId: 0, rate: line.taxRate }]);
    return { ...line, tax, net: roundMoney(subtractAmounts(line.total, tax)) };
  });
  const income = lines.map(({ articleId, description, net, taxId }): OperationLine => {
    const article = own(articles).get(articleId);
    const account = article?.articleType === "service" ? "services" : "sales";
    return { account, credit: net, label: description, productId: article?.id ?? null, taxId };
  });
  const collected = [...groupBy(lines, ({ taxId }) => taxId)].map(([taxId, taxed]): OperationLine => {
    const tax = own(taxes).get(taxId);
    const credit = sumAmounts(taxed.map((line) => line.tax));
    return { account: tax?.collectedAccountId ?? "collectedTax", credit, label: tax?.name ?? "Taxe", taxId };
  });
  const tax = sumAmounts(lines.map((line) => line.tax));
  const values = { total, net: subtractAmounts(total, tax), tax, partnerName: invoice.partnerName ?? "" };
  const entry = postOperation(own, {
    ...operationOf(invoice),
    event: { eventCode: "invoice.issued", values },
    journal: "sales",
    date: invoice.issueDate.slice(0, 10),
    reference: number,
    description: `Facture ${number}, ${invoice.partnerName}`,
    lines: [{ account: "customers", debit: total, dueDate, reconciliationReference: number }, ...income, ...collected],
  });
  return entry?.entryId ?? null;
};

/** An invoice that was issued before the accounting was switched on goes into the books with its payments. */
export const postEarlierInvoice = (own: Own, invoice: StoredInvoice) => {
  const entryId = postInvoice(own, invoice);
  if (entryId !== null) for (const payment of invoice.payments) bookPayment(own, invoice, payment);
  return entryId;
};

/**
 * Books a payment, with its invoice if that one isn’t there yet. One that is there gets its payment even if the
 * integration has been switched off since, or the customer would owe it for ever. Returns the id of the invoice’s entry,
 * if any.
 */
export const postPayment = (own: Own, invoice: StoredInvoice, payment: StoredInvoice["payments"][number]) => {
  if (invoice.accountingEntryId === null)
    return postEarlierInvoice(own, { ...invoice, payments: [...invoice.payments, payment] });
  bookPayment(own, invoice, payment);
  return invoice.accountingEntryId;
};

const paymentAccounts: Partial<Record<string, AccountRole>> = { cash: "cash", mobile_money: "mobileMoney" };

const bookPayment = (own: Own, invoice: StoredInvoice, payment: InvoicePayment) => {
  const { amount, method } = payment;
  postOperation(own, {
    ...operationOf(invoice),
    isFollowUp: true,
    event: { eventCode: "payment.received", values: { amount, method, partnerName: invoice.partnerName ?? "" } },
    journal: method === "cash" ? "cash" : "bank",
    date: payment.paymentDate,
    reference: payment.receiptNumber,
    description: `Règlement de la facture ${invoice.number}, ${invoice.partnerName}`,
    lines: [
      { account: paymentAccounts[method] ?? "bank", debit: amount },
      { account: "customers", credit: amount, reconciliationReference: invoice.number },
    ],
  });
};

/** A declared year still holds what was taken back, until the corrected invoice replaces it. */
export const unpostCorrected = (own: Own, invoice: StoredInvoice, moment: string) => {
  const returns = isIntegrationActive(own, "billingToAccounting");
  unpostInvoice(own, invoice, moment, returns ? invoice.issueDate.slice(0, 10) : undefined);
};

/** Takes the invoice and its payments out of the books. `returnsOn` is that of `cancelOperation`. */
export const unpostInvoice = (own: Own, invoice: StoredInvoice, moment: string, returnsOn?: string | null) =>
  cancelOperation(own, sourceOf(invoice), dayOf(own, moment), returnsOn);
