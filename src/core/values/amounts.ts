import Big from "big.js";

// Amounts travel as numbers with four decimals at most. They are added as decimals, never with `+`.

export const exactSum = (amounts: readonly number[]) =>
  amounts.reduce((sum, amount) => (amount === 0 ? sum : sum.plus(amount)), new Big(0));

/** 0.1 and 0.2 give 0.3. `+ 0` turns a negative zero, which would show as "-0", into 0. */
export const sumAmounts = (amounts: readonly number[]) => exactSum(amounts).toNumber() + 0;

export const subtractAmounts = (amount: number, subtracted: number) => sumAmounts([amount, -subtracted]);

export const hasFourDecimalsAtMost = (amount: number) => Number.isFinite(amount) && new Big(amount).round(4).eq(amount);

export type Sides = { debit: number; credit: number };

/** The totals of both sides. `balance` is debit minus credit. */
export const totalsOf = (lines: readonly Sides[]) => {
  const debit = exactSum(lines.map((line) => line.debit));
  const credit = exactSum(lines.map((line) => line.credit));
  return { debit: debit.toNumber(), credit: credit.toNumber(), balance: debit.minus(credit).toNumber() + 0 };
};
