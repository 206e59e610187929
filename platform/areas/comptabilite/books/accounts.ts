import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import type { AccountingAccount } from "@/modules/comptabilite/records/account";
import { sumAmounts, totalsOf } from "@/modules/comptabilite/records/amounts";
import type { ChartModelAccount } from "@/modules/comptabilite/records/chartModel";
import { groupLines, postedLines } from "./balances";
import { accounts, type StoredAccount } from "./collections";
import { type AccountRole, accountRoles, defaultChart } from "./defaultChart";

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

export const listAccounts = (own: Own) => {
  const all = own(accounts).all();
  const linesByAccount = groupLines(postedLines(own), (line) => line.accountId);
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
