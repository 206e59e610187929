import type { Own } from "@platform/core/own";
import { subtractAmounts, sumAmounts, totalsOf } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import type { AccountingEntryLine } from "@/modules/comptabilite/records/entry";
import { foldText } from "../../business/import/checkSheet";
import { accountingPartners, accounts, entries, type StoredAccount, type StoredEntry } from "./collections";

export type PostedLine = AccountingEntryLine & { entry: StoredEntry; account: StoredAccount };

/** A reversed entry stays in the books: its reversal is what cancels it. */
export const isPosted = ({ status }: StoredEntry) => status === "posted" || status === "reversed";

/** What its partners are on an account of debts: somebody may be a customer and a supplier. Null on any other account. */
export const partnerTypeOn = ({ accountNature }: StoredAccount) => {
  if (accountNature === "asset_receivable") return "customer";
  return accountNature === "liability_payable" ? "supplier" : null;
};

/**
 * What every figure is computed from: the lines in the books, oldest first. Both dates are included. The account decides
 * whether a debt is that of the customer or of the supplier, whichever of the two was typed.
 */
export const postedLines = (own: Own, { startDate = "0000-01-01", endDate = "9999-12-31" } = {}): PostedLine[] => {
  const [chart, partners] = [own(accounts), own(accountingPartners)];
  const sides = new Map(
    partners.all().map(({ partenaireId, partnerType, partnerId }) => [`${partnerType} ${partenaireId}`, partnerId]),
  );
  const toPosted = (line: AccountingEntryLine, entry: StoredEntry) => {
    const account = chart.require(line.accountId);
    const side = sides.get(`${partnerTypeOn(account)} ${partners.get(line.partnerId)?.partenaireId}`);
    return { ...line, partnerId: side ?? line.partnerId, entry, account };
  };
  return own(entries)
    .where((entry) => isPosted(entry) && entry.accountingDate >= startDate && entry.accountingDate <= endDate)
    .sort((one, other) => one.accountingDate.localeCompare(other.accountingDate) || one.entryId - other.entryId)
    .flatMap((entry) => entry.lines.map((line) => toPosted(line, entry)));
};

/**
 * What is past due on these lines, which are debts on `side`. Lines with the same reconciliation reference settle each
 * other; any other payment settles the partner’s debts that have its entry’s reference, then the oldest ones. A debt
 * without a due date is never overdue.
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
    const { accountingDate = "", reference } = matched[0]?.entry ?? {};
    return {
      amount: side === "debit" ? balance : -balance,
      dueDate,
      date: dueDate ?? accountingDate,
      reference: foldText(reference ?? ""),
    };
  });
  const debts = items.filter(({ amount }) => amount > 0).sort((one, other) => one.date.localeCompare(other.date));
  const debtsNamed = groupBy(debts, ({ reference }) => reference);
  const payments = items.filter(({ amount }) => amount < 0);
  const unmatched = payments.map(({ amount, reference }) =>
    settle((reference && debtsNamed.get(reference)) || [], -amount),
  );
  settle(debts, sumAmounts(unmatched));
  return debts.map(({ amount, dueDate }) => (dueDate !== null && dueDate < today ? amount : 0));
};

/** Pays the debts one after the other, and returns what is left of the payment. */
const settle = (debts: { amount: number }[], payment: number) => {
  let left = payment;
  for (const debt of debts) {
    const paid = Math.min(debt.amount, left);
    debt.amount = subtractAmounts(debt.amount, paid);
    left = subtractAmounts(left, paid);
  }
  return left;
};
