import { type Sides, subtractAmounts, totalsOf } from "@/core/values/amounts";
import { isExpense, isIncome } from "@/modules/comptabilite/records/account";
import type { ResultFigures } from "@/modules/comptabilite/records/report";
import type { StoredAccount } from "../books/collections";

type AccountLine = Sides & { account: StoredAccount };

export const isIncomeLine = ({ account }: AccountLine) => isIncome(account.accountNature);
export const isExpenseLine = ({ account }: AccountLine) => isExpense(account.accountNature);

export const debitBalance = (lines: readonly Sides[]) => totalsOf(lines).balance;
export const creditBalance = (lines: readonly Sides[]) => 0 - debitBalance(lines);

export const resultFigures = (lines: readonly AccountLine[]): ResultFigures => {
  const revenue = creditBalance(lines.filter(isIncomeLine));
  const expenses = debitBalance(lines.filter(isExpenseLine));
  return { revenue, expenses, result: subtractAmounts(revenue, expenses) };
};
