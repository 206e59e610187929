import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { sumAmounts, totalsOf } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { type AccountingAccount, isExpense, isIncome } from "@/modules/comptabilite/records/account";
import type { ChartModelAccount } from "@/modules/comptabilite/records/chartModel";
import { fiscalYearOf } from "@/modules/comptabilite/records/period";
import { type PostedLine, postedLines } from "./balances";
import { accounts, fiscalYears, type StoredAccount } from "./collections";
import { type AccountRole, accountRoles, defaultChart } from "./defaultChart";
import { storedSettings } from "./settings";

/** The account with this code, which is added when the workspace has none. Its parent must be there already. */
export const addModelAccount = (own: Own, chartModelId: number | null, { parentCode, ...account }: ChartModelAccount) =>
  own(accounts).find({ code: account.code }) ??
  own(accounts).add({
    chartModelId,
    parentAccountId: (parentCode && own(accounts).find({ code: parentCode })?.accountId) || null,
    taxRequired: false,
    currencyMode: "base",
    active: true,
    locked: false,
    metadata: {},
    ...account,
  });

/** The account that plays a role. One that was deleted while unused comes back from the default chart. */
export const accountFor = (own: Own, role: AccountRole) => {
  const known = own(accounts).find({ role });
  if (known) return known;
  const model = defaultChart.accounts.find(({ code }) => code === accountRoles[role]);
  const { accountId } = addModelAccount(own, null, orRefuse(model, "Ce compte n’existe pas."));
  return own(accounts).change(accountId, { role });
};

/** The fiscal year in which a date lies, or the one that it would open. */
export const fiscalYearOn = (own: Own, date: string) =>
  fiscalYearOf(own(fiscalYears).all(), date, storedSettings(own).fiscalYearStartMonth);

/**
 * The lines as the fiscal year of `date` sees them: income and expenses have started from 0 on its first day, and the
 * result of the years before stands among the retained earnings.
 */
export const carryResults = (own: Own, lines: readonly PostedLine[], date: string) => {
  const { startDate } = fiscalYearOn(own, date);
  const isCarried = (line: PostedLine) =>
    line.entry.accountingDate < startDate &&
    (isIncome(line.account.accountNature) || isExpense(line.account.accountNature));
  if (!lines.some(isCarried)) return lines;
  const account = accountFor(own, "retainedEarnings");
  return lines.map((line) => (isCarried(line) ? { ...line, accountId: account.accountId, account } : line));
};

export const listAccounts = (own: Own) => {
  const linesByAccount = groupBy(carryResults(own, postedLines(own), todayOf(own)), (line) => line.accountId);
  const all = own(accounts).all();
  const debitBalance = ({ accountId }: StoredAccount): number =>
    sumAmounts([
      totalsOf(linesByAccount.get(accountId) ?? []).balance,
      ...all.filter(({ parentAccountId }) => parentAccountId === accountId).map(debitBalance),
    ]);
  return all.map((stored): AccountingAccount => {
    const { espaceId, role, ...account } = stored;
    return { ...account, balance: account.normalBalance === "debit" ? debitBalance(stored) : 0 - debitBalance(stored) };
  });
};
