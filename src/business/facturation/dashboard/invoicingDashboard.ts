/*
 * Loads the dashboard's data and derives what the page needs beyond the summary: open invoices,
 * the count of other states and monthly sums. The loader checks both answers once, and the
 * functions after it work on what they are given without changing it. Grouping by month is
 * stricter than sorting by due day: it throws on a bad issue date, whereas a due day is just the
 * first ten characters.
 */
import { sumAmounts } from "@/core/values/amounts";
import { groupByMonth } from "../../commercial/dashboard/groupByMonth";
import { facturationApi } from "../../commercial/facturationApi";
import { type Invoice, type InvoicingDashboardSummary, isIssuedInvoice } from "../../commercial/records/invoice";

export type InvoicingDashboard = { summary: InvoicingDashboardSummary; invoices: Invoice[] };

/**
 * Typed as constants so that each name is checked against the summary's fields where it is used as
 * a key.
 */
const figures = ["invoices", "paid", "overdue", "total", "paidTotal", "unpaidTotal"] as const;

export const loadFacturationDashboard = async (): Promise<InvoicingDashboard> => {
  // Both requests start together, and if either fails the whole load fails, so a summary is never
  // shown without its list.
  const [summary, invoices] = await Promise.all([facturationApi.dashboard(), facturationApi.invoices()]);
  if (!Array.isArray(invoices)) throw new Error("facturation_dashboard_invoices_invalid");
  // With `?.`, an absent summary ends in this same error. A null or missing figure isn't a finite
  // number and fails too.
  if (!figures.every((figure) => Number.isFinite(summary?.[figure])))
    throw new Error("facturation_dashboard_totals_invalid");
  return { summary, invoices };
};

type Debt = Pick<Invoice, "issueDate" | "dueDate" | "remainingAmount">;

/** An invoice that names no day is due on its date. */
export const dueDayOf = ({ dueDate, issueDate }: Debt) => (dueDate ?? issueDate).slice(0, 10);

/** The invoices that are still owed, the longest due first. */
export const listOpenInvoices = <Row extends Debt>(invoices: readonly Row[]) =>
  invoices
    .filter(({ remainingAmount }) => remainingAmount > 0)
    .sort((one, other) => dueDayOf(one).localeCompare(dueDayOf(other)));

/** The invoices that are neither paid nor overdue. */
export const countOtherInvoices = ({
  invoices,
  paid,
  overdue,
}: Pick<InvoicingDashboardSummary, "invoices" | "paid" | "overdue">) => {
  // Below zero the counts contradict each other, as with 5 invoices, 4 paid and 3 overdue, and the
  // donut can't draw a negative part.
  const others = invoices - paid - overdue;
  if (others < 0) throw new Error("La répartition des statuts de facturation est invalide.");
  return others;
};

type DatedInvoice = Pick<Invoice, "id" | "status" | "issueDate" | "total" | "paidTotal">;

/**
 * The filter comes first, so a bad date on an invoice that doesn't count can't make the chart
 * fail. `documents` is taken out of each month once its sums are made.
 */
export const groupInvoicesByMonth = (invoices: readonly DatedInvoice[]) =>
  groupByMonth(invoices.filter(isIssuedInvoice), readIssueDay).map(({ documents, ...month }) => ({
    ...month,
    invoiced: sumAmounts(documents.map(({ total }) => total)),
    collected: sumAmounts(documents.map(({ paidTotal }) => paidTotal)),
  }));

/**
 * The time is optional but must be in UTC: with an offset, the written day may not be the UTC day,
 * as 00:30 at +03:00 still belongs to the day before.
 */
const dayOrUtcTime = /^(\d{4}-\d\d-\d\d)(T\d\d:\d\d:\d\d(\.\d{1,3})?Z)?$/;

/**
 * Text outside the pattern gives no match, and month 13 gives an invalid date whose `toJSON` is
 * null; both reach the same error, which names the invoice.
 */
const readIssueDay = ({ id, issueDate }: DatedInvoice) => {
  const day = dayOrUtcTime.exec(issueDate)?.[1];
  // `Date` rolls 30 February over to March: only a real day comes back unchanged.
  if (!day || !new Date(`${day}T00:00:00Z`).toJSON()?.startsWith(day))
    throw new Error(`La facture ${id} contient une date invalide.`);
  return day;
};
