/*
 * Stocks the Café with provisioned vouchers, then sells part of them through sellVoucher, under
 * the same checks as a sale at the counter. The site, routers and plans must be in the store
 * before it runs.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import { counterSaleOf } from "@/modules/wifi/records/sale";
import { type StoredVoucher, wifiPlans } from "../collections";
import { wifiDemo } from "../sites/sites.demo";
import { sellVoucher } from "./saleRoutes";
import { addBatch, markProvisioned } from "./vouchers";

/** Four batches at the Café, and a month of sales from them. */
export const wifiTicketsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const { sites, routers, plans } = wifiDemo;

  // The batches date from 30 days ago, before the earliest sale on day 29. Each voucher is marked
  // as provisioned at once, since a generated one can't be sold.
  const stock = (name: string, prefix: string, quantity: number, planId: number, deviceId: number) =>
    addBatch(own, sites.cafe, { name, prefix, quantity, planId, deviceId, metadata: {} }, daysAgo(30)).vouchers.map(
      (voucher) => markProvisioned(own, voucher),
    );
  const hours = stock("Une heure en salle", "SALLE-", 40, plans.heure, routers.salle);
  const terrace = stock("Une heure en terrasse", "TER-", 20, plans.heure, routers.terrasse);
  const days = stock("Journées de travail", "JOUR-", 16, plans.journee, routers.salle);
  const weeks = stock("Semaines des habitués", "SEM-", 6, plans.semaine, routers.salle);

  // Takes the first voucher off the list, so none is sold twice. An empty list sells nothing.
  const sell = (vouchers: StoredVoucher[], soldAt: string) => {
    for (const { voucherId, planId } of vouchers.splice(0, 1))
      sellVoucher(own, sites.cafe, counterSaleOf(voucherId, own(wifiPlans).require(planId)), soldAt);
  };
  // Sales are added in order of time, within a day too, because the sales route shows the latest
  // first by reversing the stored order. The hour plan sells on 25 of the 29 days and three times
  // more below, which leaves 12 of its 40 vouchers.
  for (let day = 29; day > 0; day--) {
    if (day % 3 === 1) sell(days, daysAgo(day, "05:55"));
    if (day % 7 !== 3) sell(hours, daysAgo(day, "09:05"));
    if (day % 5 < 2) sell(terrace, daysAgo(day, "09:40"));
    if (day % 9 === 4) sell(weeks, daysAgo(day, "14:15"));
  }
  sell(hours, inMinutes(-135));
  sell(days, inMinutes(-37));
  sell(terrace, inMinutes(-24));
  sell(hours, inMinutes(-15));
  sell(terrace, inMinutes(-9));
  sell(hours, inMinutes(-5));
};
