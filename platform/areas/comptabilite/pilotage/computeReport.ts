/*
 * Computes the four kinds of accounting report from the posted lines. Lines are read up to the end
 * date, passed through carryResults and filtered by account prefix; the balance and ledger reports
 * use them all, while the income and analytic reports keep only those of the period. Grouping by
 * account is shared, and each report passes in the function that makes its figures.
 */
import type { Own } from "@platform/core/own";
import { type Sides, subtractAmounts, sumAmounts, totalsOf } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import type { DateRange } from "@/modules/comptabilite/records/period";
import {
  type AccountingReport,
  type AnalyticResult,
  accountPrefixesOf,
  type LedgerLine,
  type Movements,
  type ReportAccount,
  type ReportDefinitionInput,
} from "@/modules/comptabilite/records/report";
import { carryResults } from "../books/accounts";
import { type PostedLine, postedLines } from "../books/balances";
import { accounts, analyticDimensions, analyticValues } from "../books/collections";
import { creditBalance, debitBalance, isExpenseLine, isIncomeLine, resultFigures } from "./resultFigures";

export const computeReport = (
  own: Own,
  { kind, accountFilter }: ReportDefinitionInput,
  { startDate, endDate }: DateRange,
): AccountingReport => {
  const prefixes = accountPrefixesOf(accountFilter);
  // No start date is given to postedLines, because opening balances need the earlier lines.
  // Without any prefix, every account is kept.
  const lines = carryResults(own, postedLines(own, { endDate }), startDate).filter(
    ({ account }) => prefixes.length === 0 || prefixes.some((prefix) => account.code.startsWith(prefix)),
  );
  const isInPeriod = ({ entry }: PostedLine) => entry.accountingDate >= startDate;
  const ofPeriod = lines.filter(isInPeriod);

  // Expects lines from before the period as well as within it. The opening balance is found
  // backwards: a closing balance of 700 with 300 debited and 100 credited in the period gives 700
  // - 200 = 500.
  const movements = (counted: PostedLine[]): Movements => {
    const { debit, credit, balance } = totalsOf(counted.filter(isInPeriod));
    const closingBalance = debitBalance(counted);
    return { openingBalance: subtractAmounts(closingBalance, balance), debit, credit, closingBalance };
  };

  switch (kind) {
    case "trial_balance":
      return { kind, accounts: byAccount(own, lines, movements).filter(isWorthListing), total: movements(lines) };
    case "general_ledger": {
      const ledger = byAccount(own, lines, (ofAccount) => {
        const figures = movements(ofAccount);
        // Only the lines of the period are shown, so the running balance has to start from the
        // opening balance to end on the closing one.
        return { ...figures, lines: ledgerLines(ofAccount.filter(isInPeriod), figures.openingBalance) };
      });
      return { kind, accounts: ledger.filter(isWorthListing), total: movements(lines) };
    }
    case "income_statement":
      return {
        kind,
        revenueLines: byAccount(own, ofPeriod.filter(isIncomeLine), (some) => ({ amount: creditBalance(some) })),
        expenseLines: byAccount(own, ofPeriod.filter(isExpenseLine), (some) => ({ amount: debitBalance(some) })),
        total: resultFigures(ofPeriod),
      };
    case "analytic_result":
      return { kind, dimensions: resultByDimension(own, ofPeriod), total: resultFigures(ofPeriod) };
  }
};

/** Codes are compared as texts, which keeps the classes together: 4456 comes before 512. */
const byAccount = <Figures>(own: Own, lines: PostedLine[], figuresOf: (lines: PostedLine[]) => Figures) =>
  [...groupBy(lines, (line) => line.accountId)]
    .map(([accountId, ofAccount]): ReportAccount & Figures => {
      const { code, name } = own(accounts).require(accountId);
      return { accountId, code, name, ...figuresOf(ofAccount) };
    })
    .sort((one, other) => one.code.localeCompare(other.code));

/**
 * Debit and credit are tested apart, so an account with 100 on each side is still listed although
 * its balance has not moved.
 */
const isWorthListing = ({ openingBalance, debit, credit }: Movements) =>
  openingBalance !== 0 || debit !== 0 || credit !== 0;

/**
 * The balance runs in the order in which the lines arrive: from 500, a debit of 300 gives 800,
 * then a credit of 100 gives 700.
 */
const ledgerLines = (lines: PostedLine[], openingBalance: number) => {
  let balance = openingBalance;
  return lines.map(({ entry, label, debit, credit }): LedgerLine => {
    balance = sumAmounts([balance, debit, -credit]);
    const { entryId, entryNumber, accountingDate, description, reversedEntryId } = entry;
    // The lines of a reversal repeat the labels of those that they undo.
    const ownLabel = reversedEntryId === null ? label : "";
    return { entryId, entryNumber, accountingDate, label: ownLabel || description, debit, credit, balance };
  });
};

const resultByDimension = (own: Own, lines: PostedLine[]): AnalyticResult["dimensions"] => {
  const counted = lines.filter((line) => isIncomeLine(line) || isExpenseLine(line));
  // A line split over two values gives two shares. Each keeps the account of its line, which the
  // result figures need to tell income from expense.
  const shares = counted.flatMap((line) =>
    line.analyticAllocations.map(({ analyticValueId, amount }) => ({
      analyticValueId,
      account: line.account,
      ...onSideOf(line, amount),
    })),
  );
  const sharesByValue = groupBy(shares, (share) => share.analyticValueId);

  return own(analyticDimensions)
    .all()
    .map(({ dimensionId, name }) => {
      const values = own(analyticValues).where({ dimensionId });
      const valueIds = new Set(values.map(({ analyticValueId }) => analyticValueId));
      // The test is made axis by axis: a line allocated on one axis only is still unsplit on the
      // others, and counts there with its whole amount.
      const unsplit = counted.filter((line) => !line.analyticAllocations.some((a) => valueIds.has(a.analyticValueId)));
      const rows = values.map(({ analyticValueId, name }) => ({
        analyticValueId,
        name,
        ...resultFigures(sharesByValue.get(analyticValueId) ?? []),
      }));
      // This row appears only when some line has no allocation on the axis.
      const rest = { analyticValueId: null, name: "Non ventilé", ...resultFigures(unsplit) };
      return { dimensionId, name, rows: unsplit.length > 0 ? [...rows, rest] : rows };
    });
};

/**
 * An allocation has an amount but no side, so it takes that of its line: 400 allocated from a
 * debit of 1 000 becomes a debit of 400.
 */
const onSideOf = ({ debit }: Sides, amount: number): Sides =>
  debit > 0 ? { debit: amount, credit: 0 } : { debit: 0, credit: amount };
