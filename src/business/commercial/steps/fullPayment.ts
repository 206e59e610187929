/*
 * Builds the payment that the dialog starts from, after refusing a currency that isn't three to
 * eight capital letters. The difference is rounded before it is fitted to the currency: 120.1 less
 * 45.2 gives 74.9.
 */
import { shownAmount } from "@/core/values/accountingAmount";
import type { Invoice, InvoicePayment } from "../records/invoice";
import { roundMoney } from "../records/totals";

/** The cash payment of all that is still due. */
export const fullPayment = (
  { total, paidTotal, currency }: Pick<Invoice, "total" | "paidTotal" | "currency">,
  paymentDate: string,
): InvoicePayment => {
  if (typeof currency !== "string") throw new Error("invoice_currency_required");
  if (!/^[A-Z]{3,8}$/.test(currency)) throw new Error("invoice_currency_invalid");
  return {
    amount: shownAmount(roundMoney(total - paidTotal), currency),
    method: "cash",
    paymentDate,
    currency,
    notes: null,
    reference: null,
    receiptNumber: null,
  };
};
