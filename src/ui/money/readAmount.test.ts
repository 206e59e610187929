/*
 * Checks how a number field's text becomes an amount, and how the currency decides what a point
 * means.
 */
import { expect, test } from "vitest";
import { readAmount } from "./readAmount";

test.each([
  ["1.500", "MGA", 1500],
  ["1.500000", "MGA", 1_500_000],
  ["012.500", "MGA", 12_500],
  ["8000.5", "MGA", 8000.5],
  ["0.125", "MGA", 0.125],
  ["1.500", "EUR", 1.5],
  ["", "MGA", null],
])("%j in %s is %s", (text, currency, amount) => expect(readAmount(text, currency)).toBe(amount));
