/*
 * Pins down the rules behind the dashboard's figures on plain objects, with no page or server: how
 * months are grouped, which dates are accepted, how debts are sorted and how the status counts are
 * split. Each fixture holds just the fields that the function under test reads.
 */
import { expect, test } from "vitest";
import { countOtherInvoices, groupInvoicesByMonth, listOpenInvoices } from "./invoicingDashboard";

/**
 * Partly paid, so that the invoiced and collected sums differ: two in one month give 200 and 80.
 */
const issuedOn = (issueDate: string) => ({ id: 7, status: "partial", issueDate, total: 100, paidTotal: 40 }) as const;

test("only the twelve latest months are kept, oldest first", () => {
  // `Date.UTC` carries negative months into the year before, so ages 0 to 13 run from February
  // 2024 back to January 2023. The twelve latest then begin in March 2023.
  const newestFirst = Array.from({ length: 14 }, (_, age) => new Date(Date.UTC(2024, 1 - age, 1)).toISOString());
  const keys = groupInvoicesByMonth(newestFirst.map(issuedOn)).map(({ key }) => key);
  expect([keys.length, keys[0], keys.at(-1)]).toEqual([12, "2023-03", "2024-02"]);
});

test("a month adds up its invoices that count, and a month without any has no point", () => {
  const issued = ["2024-03-31", "2024-01-01", "2024-03-05T10:20:30.123Z"].map(issuedOn);
  // Dated in a month with no other invoice, so that one wrongly counted would show as an extra
  // point.
  const others = (["draft", "cancelled", "refunded"] as const).map((status) => ({ ...issuedOn("2024-02-01"), status }));
  expect(groupInvoicesByMonth([...issued, ...others])).toEqual([
    { key: "2024-01", label: "janv. 24", invoiced: 100, collected: 40 },
    { key: "2024-03", label: "mars 24", invoiced: 200, collected: 80 },
  ]);
});

// The first two fit the pattern but aren't real days. The third is refused for its offset.
test.for(["2024-02-30", "2024-13-01", "2024-03-05T10:20:30+03:00", ""])("the date “%s” is refused", (date) => {
  expect(() => groupInvoicesByMonth([issuedOn(date)])).toThrow("La facture 7 contient une date invalide.");
});

test("the longest due comes first, and what is settled is left out", () => {
  const due = (issueDate: string, dueDate: string | null, remainingAmount = 60) => ({
    issueDate,
    dueDate,
    remainingAmount,
  });
  // `later` has no due date and counts from 20 March, which puts it between the other two.
  const [late, later, latest, settled] = [
    due("2024-03-01", "2024-03-15"),
    due("2024-03-20T08:00:00Z", null),
    due("2024-01-01", "2024-04-01"),
    due("2024-01-01", "2024-01-31", 0),
  ] as const;
  expect(listOpenInvoices([latest, settled, later, late])).toEqual([late, later, latest]);
});

test("paid and overdue invoices can’t outnumber all invoices", () => {
  expect(countOtherInvoices({ invoices: 10, paid: 4, overdue: 3 })).toBe(3);
  expect(() => countOtherInvoices({ invoices: 5, paid: 4, overdue: 3 })).toThrow("répartition des statuts");
});
