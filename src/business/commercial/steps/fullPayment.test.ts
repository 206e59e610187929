/*
 * Checks the amount due, where a subtraction of binary fractions can stray from 74.9, and the
 * refusal of currency codes in lower case, too short or too long.
 */
import { expect, test } from "vitest";
import { fullPayment } from "./fullPayment";

test("the payment is what is due, to the cent", () =>
  expect(fullPayment({ total: 120.1, paidTotal: 45.2, currency: "EUR" }, "2025-03-02")).toMatchObject({
    amount: 74.9,
    paymentDate: "2025-03-02",
    currency: "EUR",
  }));

test.for(["eur", "EU", "ABCDEFGHI"])("nothing is paid in the currency %s", (currency) => {
  expect(() => fullPayment({ total: 120, paidTotal: 45, currency }, "2025-03-02")).toThrow("invoice_currency_invalid");
});
