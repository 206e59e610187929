import { expect, test } from "vitest";
import { computeLineTotals } from "./totals";

const taxes = [
  { taxId: 20, rate: 20 },
  { taxId: 18, rate: "18.00" },
];

test.for([
  ["3", "33.33", "5", 20, [99.99, 5, 19, 113.99]],
  ["3", "19.99", "10", 20, [59.97, 6, 10.79, 64.76]],
  ["1", "13.25", "0", 18, [13.25, 0, 2.38, 15.63]],
  ["1", "1.005", "", null, [1.01, 0, 0, 1.01]],
  ["2", "10", "150", 20, [20, 30, 0, 0]],
  ["1", "100", "0", 7, [100, 0, 0, 100]],
] as const)("%s × %s, discount %s, tax %s", ([quantity, unitPrice, discountRate, taxId, expected]) => {
  const { subtotal, discount, tax, total } = computeLineTotals({ quantity, unitPrice, discountRate, taxId }, taxes);
  expect([subtotal, discount, tax, total]).toEqual(expected);
});
