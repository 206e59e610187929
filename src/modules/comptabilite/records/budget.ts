import * as v from "valibot";
import { fullDate, requiredId, requiredText } from "@/core/records/inputs";
import { amountField } from "./fields";
import { dateRangeSchema } from "./period";

export const budgetInputSchema = v.intersect([
  v.object({
    name: requiredText(120),
    accountId: requiredId("Sélectionnez un compte de charges ou de produits."),
    plannedAmount: v.pipe(amountField, v.gtValue(0, "Saisissez le montant prévu.")),
    startDate: fullDate,
    endDate: fullDate,
  }),
  dateRangeSchema,
]);
export type BudgetInput = v.InferOutput<typeof budgetInputSchema>;

export type AccountingBudget = BudgetInput & {
  budgetId: number;
  accountCode: string;
  accountName: string;
  /** A budget of expenses is a ceiling; one of income is a target, and is never `exceeded`. */
  kind: "expense" | "income";
  /** What was posted between the two dates to the account and its sub-accounts. */
  actualAmount: number;
  exceeded: boolean;
};
