import { expect, test } from "vitest";
import { assertAccountingCurrency, describeAccountingAmount, parseAccountingAmount } from "./accountingAmount";

test.each([
  ["0", 0],
  ["12.50", 12.5],
  ["-3.1", -3.1],
  [12.345, 12.345],
])("the amount %j is read as %d", (amount, number) => expect(parseAccountingAmount(amount)).toBe(number));

test.each(["01", "1.", ".5", "1e3", "+1", "12,50", "1 000", " 12", Number.NaN, Number.POSITIVE_INFINITY])(
  "the amount %j is refused",
  (amount) => expect(() => parseAccountingAmount(amount)).toThrow("invalidAccountingAmount"),
);

test("an empty amount is missing rather than invalid", () =>
  expect(() => parseAccountingAmount("")).toThrow("missingAccountingAmount"));

test.each(["eur", " EUR", "EURO", "E1R"])("%j is no currency", (currency) => {
  expect(() => assertAccountingCurrency(currency)).toThrow("invalidAccountingCurrency");
  expect(() => describeAccountingAmount("not an amount", currency)).toThrow("invalidAccountingCurrency");
});
