import type { Own } from "@platform/core/own";
import { assets } from "../assets/collections";
import { invoices } from "../business/commercial/invoices";
import { sales } from "../business/commercial/sales";
import { stockMoves } from "../business/inventaire/stock";
import { entries } from "../comptabilite/books/collections";
import { budgets } from "../comptabilite/pilotage/budgets";
import { opportunities } from "../crm/suivi/suiviRecords";
import { clientOrders } from "../documents/prestations/prestations";
import { payrolls } from "../rh/paie/payrolls";
import { contracts } from "../rh/suivi/contracts";
import { wifiSales, wifiStationSessions } from "../wifi/collections";

/** The first amount that was agreed, paid or budgeted settles the workspace's currency; a mere price doesn't. */
export const isCurrencyInUse = (own: Own) =>
  [
    own(sales),
    own(invoices),
    own(stockMoves),
    own(entries),
    own(budgets),
    own(opportunities),
    own(assets),
    own(wifiSales),
    own(wifiStationSessions),
    own(contracts),
    own(payrolls),
    own(clientOrders),
  ].some((records) => records.all().length > 0);
