import * as v from "valibot";
import { requiredText, trimmedText } from "@/core/records/inputs";
import type { Sides } from "@/core/values/amounts";

export const reportKinds = [
  { value: "trial_balance", label: "Balance générale" },
  { value: "general_ledger", label: "Grand livre" },
  { value: "income_statement", label: "Compte de résultat" },
  { value: "analytic_result", label: "Résultat analytique" },
] as const;

export const reportDefinitionInputSchema = v.object({
  name: requiredText(120),
  kind: v.picklist(
    reportKinds.map(({ value }) => value),
    "Sélectionnez un type de rapport.",
  ),
  /** The beginnings of account codes, as typed: "60, 613". Empty for all the accounts. */
  accountFilter: trimmedText(200),
});
export type ReportDefinitionInput = v.InferOutput<typeof reportDefinitionInputSchema>;

export const accountPrefixesOf = (accountFilter: string) => accountFilter.split(/[\s,;]+/).filter(Boolean);

export type ReportDefinition = ReportDefinitionInput & {
  definitionId: number;
  /** Shared by all the versions of a report, of which one at most is active. */
  code: string;
  version: number;
  status: "active" | "archived";
  /** A standard report, which can only be copied. */
  systemDefinition: boolean;
};

export type ReportAccount = { accountId: number; code: string; name: string };

/** Balances are debit minus credit. The opening one holds all that was posted before the period. */
export type Movements = Sides & { openingBalance: number; closingBalance: number };

export type LedgerLine = Sides & {
  entryId: number;
  entryNumber: string | null;
  accountingDate: string;
  label: string;
  /** Of the account, after this line. */
  balance: number;
};

export type ResultFigures = { revenue: number; expenses: number; result: number };

export type TrialBalance = { kind: "trial_balance"; accounts: (ReportAccount & Movements)[]; total: Movements };

export type LedgerAccount = ReportAccount & Movements & { lines: LedgerLine[] };
export type GeneralLedger = { kind: "general_ledger"; accounts: LedgerAccount[]; total: Movements };

export type StatementLine = ReportAccount & { amount: number };
export type IncomeStatement = {
  kind: "income_statement";
  revenueLines: StatementLine[];
  expenseLines: StatementLine[];
  total: ResultFigures;
};

/** The row without a value holds what isn’t split on the axis, so that each axis adds up to the total. */
export type AnalyticResultRow = ResultFigures & { analyticValueId: number | null; name: string };
export type AnalyticResult = {
  kind: "analytic_result";
  dimensions: { dimensionId: number; name: string; rows: AnalyticResultRow[] }[];
  total: ResultFigures;
};

export type AccountingReport = TrialBalance | GeneralLedger | IncomeStatement | AnalyticResult;
