import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import { isIssuedInvoice } from "@/business/commercial/records/invoice";
import { assets } from "../../assets/collections";
import { postPurchase } from "../../assets/registre/purchaseEntry";
import { postEarlierInvoice } from "../../business/commercial/invoiceAccounting";
import { invoices } from "../../business/commercial/invoices";
import { payrolls } from "../../rh/paie/payrolls";
import { postPayroll } from "../../rh/paie/postPayroll";
import { wifiSales } from "../../wifi/collections";
import { postSale } from "../../wifi/tickets/saleRoutes";
import { entries } from "./collections";

/**
 * Brings what the other modules did before the accounting was first switched on into its empty books, by date. What
 * they can’t take, a payment of the year 2206 say, stays out and doesn’t keep the accounting closed.
 */
export const bookEarlierOperations = (store: Store, own: Own) => {
  if (own(entries).all().length > 0) return;
  const operations = [
    ...own(invoices)
      .where(isIssuedInvoice)
      .map((invoice) => ({
        date: invoice.issueDate,
        book: () => own(invoices).change(invoice.id, { accountingEntryId: postEarlierInvoice(own, invoice) }),
      })),
    ...own(wifiSales)
      .all()
      .map((sale) => ({ date: sale.soldAt, book: () => postSale(own, sale) })),
    ...own(payrolls)
      .where({ status: "closed" })
      .map((payroll) => ({ date: payroll.endsOn, book: () => postPayroll(own, payroll) })),
    // The first reading of the books adds their upgrades and their depreciation.
    ...own(assets)
      .all()
      .map((asset) => ({ date: asset.purchaseDate, book: () => postPurchase(own, asset) })),
  ];
  for (const { book } of operations.sort((one, other) => one.date.localeCompare(other.date))) {
    try {
      store.transaction(book);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
    }
  }
};
