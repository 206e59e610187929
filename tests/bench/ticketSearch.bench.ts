import { wifiVouchers } from "@platform/areas/wifi/collections";
import { wifiDemo } from "@platform/areas/wifi/sites/sites.demo";
import { addBatch, markProvisioned } from "@platform/areas/wifi/tickets/vouchers";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { type Scenario, timeTyping } from "./scenario";

const { sites, plans, routers } = wifiDemo;

export default {
  name: "a key in the Wi-Fi tickets’ search",
  unit: "tickets",
  sizes: [20, 10_000],
  limit: 2,
  measure: async ({ platform: { store }, openInEspace }, quantity) => {
    const own = ownedBy(store, demo.cafe);
    const batch = { planId: plans.heure, deviceId: routers.salle, name: "Festival", prefix: "FESTIVAL-", metadata: {} };
    store.transaction(() => {
      for (const { voucherId } of own(wifiVouchers).all()) own(wifiVouchers).remove(voucherId);
      for (const voucher of addBatch(own, sites.cafe, { ...batch, quantity }).vouchers) markProvisioned(own, voucher);
    });

    const page = await openInEspace("hanta", `/espace/wifi/sites/${sites.cafe}/vouchers`, {
      sousDomaine: "cafe-reseau",
    });
    await page.getByText("FESTIVAL-").first().waitFor();
    await page.getByRole("searchbox").focus();
    // Every ticket keeps matching: the worst case.
    return timeTyping(page, "Festival");
  },
} satisfies Scenario;
