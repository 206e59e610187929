/*
 * Stores budgets and compares them with what has been posted. A budget record holds only the plan:
 * the actual amount, the kind and the overrun are worked out from the posted lines at each
 * listing, so a later posting shows up without touching the budget.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import { isExpense, isIncome } from "@/modules/comptabilite/records/account";
import { type AccountingBudget, type BudgetInput, budgetInputSchema } from "@/modules/comptabilite/records/budget";
import { postedLines } from "../books/balances";
import { accounts } from "../books/collections";
import { mayCreate, mayRead } from "../scopes";
import { creditBalance, debitBalance } from "./resultFigures";

export const budgets = collection<BudgetInput & { budgetId: number; espaceId: number }>()(
  "accountingBudgets",
  "budgetId",
);

export const budgetRoutes: Area = ({ get, post }) => {
  get("/api/comptabilite/budgets", mayRead, ({ own }) => listBudgets(own));
  post("/api/comptabilite/budgets", mayCreate, ({ own, body }) => ({
    budgetId: addBudget(own, parseInput(budgetInputSchema, body)).budgetId,
  }));
};

export const addBudget = (own: Own, input: BudgetInput) => {
  const account = own(accounts).get(input.accountId);
  // Only an expense or income account is accepted, since listBudgets treats whatever is not income
  // as an expense.
  if (!account || !(isExpense(account.accountNature) || isIncome(account.accountNature)))
    throw invalidField("accountId", "Choisissez un compte de charges ou de produits de votre plan comptable.");
  return own(budgets).add(input);
};

/** The latest period first. */
export const listBudgets = (own: Own, lines = postedLines(own)) =>
  own(budgets)
    .all()
    .sort((one, other) => other.endDate.localeCompare(one.endDate) || other.budgetId - one.budgetId)
    .map(({ espaceId, ...budget }): AccountingBudget => {
      const { code, name, accountNature } = own(accounts).require(budget.accountId);
      // A budget on a parent account also counts what is posted to the accounts below it.
      const covered = new Set(withSubAccounts(own, budget.accountId));
      // Both ends of the period are included.
      const counted = lines.filter(
        ({ accountId, entry: { accountingDate } }) =>
          covered.has(accountId) && accountingDate >= budget.startDate && accountingDate <= budget.endDate,
      );
      const kind = isIncome(accountNature) ? "income" : "expense";
      const actualAmount = kind === "income" ? creditBalance(counted) : debitBalance(counted);
      // An expense planned at 100 000 is exceeded at 120 000 but not at exactly 100 000. Income
      // above its plan is never flagged.
      const exceeded = kind === "expense" && actualAmount > budget.plannedAmount;
      return { ...budget, accountCode: code, accountName: name, kind, actualAmount, exceeded };
    });

/**
 * The recursion stops at accounts without children, so it relies on parent links that form no
 * loop.
 */
const withSubAccounts = (own: Own, accountId: number): number[] => [
  accountId,
  ...own(accounts)
    .where({ parentAccountId: accountId })
    .flatMap((child) => withSubAccounts(own, child.accountId)),
];
