/*
 * Follows vouchers from batch to provisioning, sale, books and printed card, mostly through the
 * HTTP routes of a platform filled with demo data. Tests that need a platform start their own, so
 * what one changes doesn't reach the next. They use the store directly to set up a state, such as
 * a router out of service, and then look at what the routes answer. A batch added with addBatch
 * has no timer behind it, which lets a test hold its vouchers in the generated state or move them
 * on step by step.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { startPlatform } from "@platform/core/server";
import { inMinutes } from "@platform/core/time";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, inject, onTestFinished, test } from "vitest";
import { counterSaleOf, counterSource } from "@/modules/wifi/records/sale";
import type { WifiVoucher } from "@/modules/wifi/records/voucher";
import { accountFor } from "../../comptabilite/books/accounts";
import { entries } from "../../comptabilite/books/collections";
import { wifiDevices, wifiNetworks, wifiPlanLimits, wifiPlans, wifiSales, wifiVouchers } from "../collections";
import { findLimits } from "../forfaits/plans";
import { recordPresence } from "../live/presence";
import { wifiDemo } from "../sites/sites.demo";
import { wifiJoinText } from "./printCards";
import { provisionStep } from "./simulatedProvisioning";
import { addBatch } from "./vouchers";

const { sites, routers, plans } = wifiDemo;
const site = `/api/wifi/sites/${sites.cafe}`;
/**
 * Valid as it stands. Tests that expect a refusal spread it and change one field, so that the
 * refusal can come from that field alone.
 */
const batch = { planId: plans.heure, deviceId: routers.salle, name: "Essai", quantity: 4, prefix: "E-", metadata: {} };

/**
 * Starts a platform with hanta signed in, and adds helpers for a sale that should pass and for the
 * text of a refusal.
 */
const start = async () => {
  const platform = await startTestPlatform();
  const own = platform.own(demo.cafe);
  const hanta = platform.signIn("hanta", demo.cafe);
  return {
    ...platform,
    own,
    hanta,
    /** The sale of a ticket that is in stock. */
    saleOf: (planId: number) => {
      // expect.fail throws, so a demo without stock for the plan stops the test here instead of
      // sending a sale without a voucher.
      const { voucherId } = own(wifiVouchers).find({ planId, status: "available" }) ?? expect.fail("No stock");
      return counterSaleOf(voucherId, own(wifiPlans).require(planId));
    },
    // The call helper gives a refusal as its status and code, such as "409 invalidState", which
    // many refusals share. This one reads the message, which tells them apart, and gives undefined
    // when the answer holds no error.
    refusalOf: async (route: string, body?: object) => (await (await hanta.send(route, body)).json()).error?.message,
  };
};

test("of two counters that sell one ticket at the same moment, one sells it, and the books get one entry", async () => {
  const { own, hanta, signIn, saleOf } = await start();
  await hanta.call("PATCH /espaces/modules/comptabilite", { active: true });
  // Counted once the accounting module is on, so that the comparisons below see just the entries
  // that the sales add.
  const earlier = own(entries).all().length;
  const sale = saleOf(plans.journee);

  // Both requests are sent before either is answered. Which counter wins isn't fixed, so the
  // answers are compared in any order.
  const answers = await Promise.all(
    [hanta, signIn("tiana", demo.cafe)].map((counter) => counter.call(`POST ${site}/sales`, sale)),
  );
  expect(answers).toEqual(expect.arrayContaining([expect.objectContaining({ currency: "MGA" }), "409 invalidState"]));
  expect(own(wifiSales).where({ voucherId: sale.voucherId })).toHaveLength(1);
  // The day plan doesn't start with its sale, so activatedAt stays null, unlike the week plan
  // below.
  expect(own(wifiVouchers).require(sale.voucherId)).toMatchObject({ status: "sold", activatedAt: null });
  const lines = [
    { accountId: accountFor(own, "cash").accountId, debit: 4000 },
    { accountId: accountFor(own, "services").accountId, credit: 4000 },
  ];
  expect(own(entries).all().slice(earlier)).toMatchObject([{ status: "posted", sourceModule: "wifi", lines }]);

  // With the integration off the sale still succeeds, but the books keep the single entry of the
  // first sale.
  await hanta.call("PATCH /espaces/integrations/wifiToAccounting", { active: false });
  const week = await hanta.call(`POST ${site}/sales`, saleOf(plans.semaine));
  expect(own(entries).all()).toHaveLength(earlier + 1);
  // This plan starts with its sale.
  expect(own(wifiVouchers).require(week.voucherId).activatedAt).toBe(week.soldAt);
  expect((await hanta.call(`GET ${site}/sales`))[0]).toEqual(week);
  const listed: WifiVoucher[] = await hanta.call(`GET ${site}/vouchers`);
  // The day voucher was sold a moment earlier, so finding the week voucher as the first sold one
  // shows that the latest sale leads.
  expect(listed.find(({ status }) => status === "sold")).toMatchObject({ voucherId: week.voucherId });
});

test("a cashier sells tickets, but adds no site, plan or way into the VPN", async () => {
  const { signIn, saleOf } = await start();
  const tiana = signIn("tiana", demo.cafe);
  // The sale must pass first: it shows that the refusals below come from what tiana may do, and
  // not from a failed sign-in.
  expect(await tiana.call(`POST ${site}/sales`, saleOf(plans.heure))).toMatchObject({ amount: 1000 });
  for (const path of ["sites", "plans", "wireguard/peers", "wireguard/client-configuration"])
    expect(await tiana.call(`POST /api/wifi/${path}`, { name: "Essai" })).toBe("403 permissionDenied");
});

test("a ticket made at the counter isn’t listed among the batches", async () => {
  const { hanta } = await start();
  // Takes quantity out of the input, since the route for a single voucher sets it to 1 itself.
  const { quantity, ...ticket } = batch;
  const names = async () => (await hanta.call(`GET ${site}/voucher-batches`)).map(({ name }: { name: string }) => name);
  const before = await names();
  // The source in the metadata is what keeps this batch off the list; its size plays no part.
  await hanta.call(`POST ${site}/vouchers`, { ...ticket, metadata: { source: counterSource } });
  expect(await names()).toEqual(before);
});

test("a sale is refused unless the ticket can serve, at its own plan’s price", async () => {
  const { own, saleOf, refusalOf } = await start();
  const sale = saleOf(plans.heure);
  // A refused sale leaves the voucher in stock, so the same one serves for each case. Were one
  // attempt to pass, the next would be refused as already sold.
  const sell = (change: object, path = site) => refusalOf(`POST ${path}/sales`, { ...sale, ...change });

  expect(await sell({ amount: 1 })).toContain("prix actuel");
  expect(await sell({ planId: plans.journee, amount: 4000 })).toContain("autre tarif");
  expect(await sell({}, `/api/wifi/sites/${sites.coworking}`)).toContain("n’existe pas sur ce site");
  // Added without the route, so no provisioning starts and the voucher stays generated.
  const [waiting] = addBatch(own, sites.cafe, batch).vouchers;
  expect(await sell({ voucherId: waiting?.voucherId })).toBe("wifiVoucherProvisioningIncomplete");
  own(wifiPlans).change(plans.heure, { active: false });
  expect(await sell({})).toContain("plus actif");
  // The plan is still inactive here, yet the message is about the router, because checkSale looks
  // at the router before the plan.
  own(wifiDevices).change(routers.salle, { lifecycleStatus: "disabled" });
  expect(await sell({})).toContain("plus en service");
});

test("a batch is refused for a wrong field, or for a plan that its router doesn’t have", async () => {
  const { refusalOf } = await start();
  const quantity = "La quantité doit être comprise entre 1 et 10 000.";
  // The first cases break a rule of the input itself. The last three hold real ids that don't fit:
  // a plan that can't be used, a router of another site, and a plan that the router lacks.
  const cases: [object, string][] = [
    [{ quantity: 0 }, quantity],
    [{ quantity: 10_001 }, quantity],
    [{ quantity: 2.5 }, quantity],
    [{ name: "  " }, "Le nom du lot est obligatoire."],
    [{ prefix: " " }, "Le préfixe des tickets est obligatoire."],
    [{ planId: plans.soiree }, "plan actif"],
    [{ deviceId: routers.etage }, "sur ce site"],
    [{ planId: plans.poste }, "wifiRouterPlanConfigurationRequired"],
  ];
  for (const [change, message] of cases)
    expect(await refusalOf(`POST ${site}/voucher-batches`, { ...batch, ...change })).toContain(message);
});

test("provisioning waits for a router that is offline, and fails with one that is taken out of service", async () => {
  const { own, store, realtime, hanta, refusalOf } = await start();
  // No timer runs for this batch, so the statuses change just when the test calls step.
  const { batchId } = addBatch(own, sites.cafe, batch).batch;
  const vouchers = () => own(wifiVouchers).where({ batchId });
  // The outcome of the step comes first, followed by the provisioning status of each of the four
  // vouchers.
  const step = () => [provisionStep({ own, store, realtime }, batchId), ...vouchers().map((v) => v.provisioningStatus)];

  // A step starts a quarter of the batch, rounded up: of 4 vouchers, one.
  expect(step()).toEqual(["running", "running", "pending", "pending", "pending"]);
  recordPresence(own, routers.salle, "offline");
  // An offline router ends the step before any change, so the running voucher neither succeeds nor
  // fails.
  expect(step()).toEqual(["offline", "running", "pending", "pending", "pending"]);
  recordPresence(own, routers.salle, "online");
  // The voucher started earlier succeeds first, then the next one starts in the same step.
  expect(step()).toEqual(["running", "succeeded", "running", "pending", "pending"]);
  own(wifiDevices).change(routers.salle, { lifecycleStatus: "disabled" });
  // Vouchers still waiting fail, including the running one, while the one that succeeded keeps its
  // status. "done" ends the steps for good.
  expect(step()).toEqual(["done", "succeeded", "failed", "failed", "failed"]);

  const path = `${site}/voucher-batches/${batchId}`;
  expect(await hanta.call(`GET ${path}`)).toMatchObject({ status: "failed", availableCount: 1 });
  // The first voucher was provisioned, and its card is refused all the same, because the router is
  // checked before the voucher.
  for (const printed of [path, `${site}/vouchers/${vouchers()[0]?.voucherId}`])
    expect(await refusalOf(`GET ${printed}/print`)).toContain("n’est plus en service");
});

test("provisioning goes on after a restart", async () => {
  const folder = mkdtempSync(join(tmpdir(), "tickets-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // A file on disk, so that the second platform finds what the first one stored.
  const dataFile = join(folder, "data.db");
  const before = await startPlatform({ port: 0, dataFile, copyOf: inject("demoFile") });
  // addBatch starts no timer, so if the voucher becomes available, it is the start of the second
  // platform that took the batch up.
  const { batchId } = addBatch(ownedBy(before.store, demo.cafe), sites.cafe, { ...batch, quantity: 1 }).batch;
  await before.close();

  const own = (await startTestPlatform({ dataFile })).own(demo.cafe);
  await expect.poll(() => own(wifiVouchers).find({ batchId })?.status).toBe("available");
});

test("an expired ticket is listed as such, and a batch is printed without it", async () => {
  const { own, hanta, refusalOf } = await start();
  // Both are stored as sold an hour ago. The first expired a minute ago, the second has a minute
  // left.
  const [first, second] = addBatch(own, sites.cafe, { ...batch, quantity: 2 }).vouchers.map(({ voucherId }, index) =>
    own(wifiVouchers).change(voucherId, {
      status: "sold",
      soldAt: inMinutes(-60),
      expiresAt: inMinutes(index === 0 ? -1 : 1),
    }),
  );
  expect(await refusalOf(`GET ${site}/vouchers/${first?.voucherId}/print`)).toContain("ne donne pas accès");
  const { cards } = await hanta.call(`GET ${site}/voucher-batches/${first?.batchId}/print`);
  expect(cards).toMatchObject([{ voucherId: second?.voucherId, isSold: true }]);
  const listed: WifiVoucher[] = await hanta.call(`GET ${site}/vouchers`);
  const statuses = [first, second].map((sold) => listed.find(({ voucherId }) => voucherId === sold?.voucherId)?.status);
  // The stored status of the first is still "sold"; "expired" is worked out from expiresAt when
  // the list is read.
  expect(statuses).toEqual(["expired", "sold"]);
});

test("only a ticket’s card gives its key away, and it leads to the portal where no network takes keys", async () => {
  const { own, hanta } = await start();
  const [voucher] = await hanta.call(`GET ${site}/vouchers`);
  expect(voucher).not.toHaveProperty("wifiPassword");
  const card = () => hanta.call(`GET ${site}/vouchers/${voucher.voucherId}/print`);
  expect(await card()).toMatchObject({ connectionMethod: "ppsk", planName: "1 heure", durationSeconds: 3600 });

  // With no network left that takes keys, the same voucher must change its connection method
  // without being changed itself.
  for (const { networkId } of own(wifiNetworks).all()) own(wifiNetworks).change(networkId, { securityMode: "open" });
  expect(await card()).toMatchObject({ connectionMethod: "hotspot", wifiSsid: null, wifiQrCodeDataUrl: null });
  const [listed] = await hanta.call(`GET ${site}/vouchers`);
  // The first value was read before the networks were opened, the second after.
  expect([voucher.connectionMethod, listed.connectionMethod]).toEqual(["ppsk", "hotspot"]);
  expect(await hanta.call("GET /api/wifi/dashboard")).toMatchObject({ ppskVouchers: 0 });
});

test("a card names as many devices as both its plan and its router allow", async () => {
  const { own, hanta } = await start();
  // The first in the list comes from the oldest demo batch, of the hour plan on routers.salle,
  // whose plan and limits are changed below.
  const [voucher] = await hanta.call(`GET ${site}/vouchers`);
  const limits = findLimits(own, { planId: plans.heure, deviceId: routers.salle }) ?? expect.fail("No limits");
  // Each side is the smaller one once: 3 and 1 give 1, 2 and 4 give 2.
  for (const [maxDevices, maxConcurrentSessions, named] of [
    [3, 1, 1],
    [2, 4, 2],
  ] as const) {
    own(wifiPlans).change(plans.heure, { maxDevices });
    own(wifiPlanLimits).change(limits.limitsId, { maxConcurrentSessions });
    expect(await hanta.call(`GET ${site}/vouchers/${voucher.voucherId}/print`)).toMatchObject({ maxDevices: named });
  }
});

// Unescaped, the semicolon would end the name and "P:x" would read as a password. In these
// literals a doubled backslash stands for one.
test("a network’s name can’t add a field to its QR code", () =>
  expect(wifiJoinText("Café;P:x\\", "CLE")).toBe("WIFI:T:WPA;S:Café\\;P\\:x\\\\;P:CLE;;"));
