/*
 * Checks the amount, day and currency of a full payment, and which currency codes are refused.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { fullPayment } from "./fullPayment";

test("the payment is what is due to the cent, on the day in UTC", () => {
  // At +03:00 this is already 2 March, but in UTC it is 21:30 on 1 March.
  vi.setSystemTime("2025-03-02T00:30:00+03:00");
  onTestFinished(() => void vi.useRealTimers());
  expect(fullPayment({ total: 120.1, paidTotal: 45.2, currency: "EUR" })).toMatchObject({
    amount: 74.9,
    paymentDate: "2025-03-01",
    currency: "EUR",
  });
});

test.for(["eur", "EU", "ABCDEFGHI"])("nothing is paid in the currency %s", (currency) => {
  expect(() => fullPayment({ total: 120, paidTotal: 45, currency })).toThrow("invoice_currency_invalid");
});
