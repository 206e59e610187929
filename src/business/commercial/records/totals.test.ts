import { expect, test } from "vitest";
import { computeLineTotals } from "./totals";

const taxes = [
  { taxId: 20, rate: 20 },
  { taxId: 18, rate: "18.00" },
];

test.for([
  ["3", "33.33", "5", 20, "EUR", [99.99, 5, 19, 113.99]],
  ["3", "19.99", "10", 20, "EUR", [59.97, 6, 10.79, 64.76]],
  ["1", "13.25", "0", 18, "EUR", [13.25, 0, 2.38, 15.63]],
  ["1", "1.005", "", null, "EUR", [1.01, 0, 0, 1.01]],
  ["2", "10", "150", 20, "EUR", [20, 30, 0, 0]],
  ["1", "100", "0", 7, "EUR", [100, 0, 0, 100]],
  ["3", "7990", "7.5", 20, "MGA", [23_970, 1798, 4434, 26_606]],
] as const)("%s × %s, discount %s, tax %s, %s", ([quantity, unitPrice, discountRate, taxId, currency, expected]) => {
  const line = { quantity, unitPrice, discountRate, taxId };
  const { subtotal, discount, tax, total } = computeLineTotals(line, taxes, currency);
  expect([subtotal, discount, tax, total]).toEqual(expected);
});
