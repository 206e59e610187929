import type { Own } from "@platform/core/own";
import { subtractAmounts, sumAmounts, totalsOf } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import type { AccountingEntryLine } from "@/modules/comptabilite/records/entry";
import { accounts, entries, type StoredAccount, type StoredEntry } from "./collections";

export type PostedLine = AccountingEntryLine & { entry: StoredEntry; account: StoredAccount };

/** A reversed entry stays in the books: its reversal is what cancels it. */
export const isPosted = ({ status }: StoredEntry) => status === "posted" || status === "reversed";

/** What every figure is computed from: the lines in the books, oldest first. Both dates are included. */
export const postedLines = (own: Own, { startDate = "0000-01-01", endDate = "9999-12-31" } = {}): PostedLine[] => {
  const chart = own(accounts);
  return own(entries)
    .where((entry) => isPosted(entry) && entry.accountingDate >= startDate && entry.accountingDate <= endDate)
    .sort((one, other) => one.accountingDate.localeCompare(other.accountingDate) || one.entryId - other.entryId)
    .flatMap((entry) => entry.lines.map((line) => ({ ...line, entry, account: chart.require(line.accountId) })));
};

/**
 * What is past due on these lines, which are debts on `side`. Lines with the same reconciliation reference settle each
 * other; any other payment settles the partner’s oldest debts first. A debt without a due date is never overdue.
 */
export const overdueAmount = (lines: readonly PostedLine[], side: "debit" | "credit", today: string) => {
  const standing = lines.filter(({ entry }) => entry.status !== "reversed" && entry.reversedEntryId === null);
  const ofPartners = [...groupBy(standing, (line) => line.partnerId).values()];
  return sumAmounts(ofPartners.flatMap((ofPartner) => overdueDebts(ofPartner, side, today)));
};

const overdueDebts = (lines: PostedLine[], side: "debit" | "credit", today: string) => {
  const items = [...groupBy(lines, (line) => line.reconciliationReference ?? line).values()].map((matched) => {
    const dueDate = matched.find((line) => line[side] > 0 && line.dueDate)?.dueDate ?? null;
    const { balance } = totalsOf(matched);
    const date = dueDate ?? matched[0]?.entry.accountingDate ?? "";
    return { amount: side === "debit" ? balance : -balance, dueDate, date };
  });
  let unmatched = sumAmounts(items.map(({ amount }) => Math.max(0, -amount)));
  const debts = items.filter(({ amount }) => amount > 0).sort((one, other) => one.date.localeCompare(other.date));
  return debts.map(({ amount, dueDate }) => {
    const paid = Math.min(amount, unmatched);
    unmatched = subtractAmounts(unmatched, paid);
    return dueDate !== null && dueDate < today ? subtractAmounts(amount, paid) : 0;
  });
};
