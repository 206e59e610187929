/*
 * Checks summarizeFleet against figures that can be worked out by hand. Each test starts from an
 * empty register, adds assets and events straight to the collections, and passes a fixed day
 * instead of reading the clock. The first test covers totals, monthly costs and alerts; the second
 * covers the window in which a maintenance is announced.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { assetTypeDefaults } from "@/modules/assets/records/assetType";
import { assetEvents, assetRepairs, assetTypes } from "../collections";
import { type AssetChanges, addAsset } from "../registre/assetWrites";
import { summarizeFleet } from "./dashboard";

const today = "2026-03-15";

/** In an empty register, things bought for 1 200 in July 2025 that lose 100 a month. */
const start = async () => {
  const own = (await startTestPlatform()).own(demo.cafe);
  const plan = { defaultUsefulLifeMonths: 12, defaultResidualValueRate: 0 };
  const typeId = own(assetTypes).add({ ...assetTypeDefaults, ...plan, name: "Machines", isDefault: false }).id;
  const purchase = { typeId, purchaseDate: "2025-07-01", purchasePrice: 1200 };
  return {
    own,
    // The last argument is the day of registration. It matters for the sold oven, which has no
    // sale event: January is written off for it, but not February.
    add: (name: string, details: AssetChanges) => addAsset(own, { name, ...purchase, ...details }, "2026-02-10").id,
    addEvent: (assetId: number, eventType: string, eventDate: string, cost = 0, isAutomatic = false) =>
      own(assetEvents).add({ assetId, eventType, eventDate, cost, isAutomatic, title: eventType, description: null }),
  };
};

test("the fleet’s figures are those worked by hand", async () => {
  const { own, add, addEvent } = await start();
  // With no asset in use the average is 0 and not NaN, because the sum is divided by at least 1.
  expect(summarizeFleet(own, today).totals).toMatchObject({ total: 0, averageHealthScore: 0 });

  // The three warranties probe the limit: this one ended yesterday and counts as expired, the next
  // ends today and doesn’t, and the third is long over but belongs to a sold asset.
  const assetId = add("Moulin", { status: "broken", warrantyEndDate: "2026-03-14" });
  add("Percolateur", { ownerId: demo.hanta, warrantyEndDate: today, valueOverrideAmount: 1000 });
  add("Four", { status: "sold", conditionStatus: "out_of_service", warrantyEndDate: "2026-01-01" });
  const part = { id: 1, partName: "Meule", oldSerial: null, newSerial: null, price: 20 };
  const texts = { issue: null, solution: null, repairedBy: null };
  own(assetRepairs).add({
    assetId,
    ...texts,
    repairType: "minor",
    repairDate: "2026-02-03",
    repairCost: 50,
    parts: [part],
  });
  // Mirrors the repair above, 50 plus a part at 20. Being automatic it is skipped in the cost
  // sums; otherwise those 70 would count twice.
  addEvent(assetId, "réparation", "2026-02-03", 70, true);
  // Lies in the oldest of the six months shown but in the previous year, so it enters monthlyCosts
  // and tco but not maintenanceCosts.
  addEvent(assetId, "panne", "2025-10-31", 9);
  addEvent(assetId, "maintenance", "2026-01-05", 5);

  // The mill has lost eight months, July to February, so it is worth 1200 − 800 = 400. The
  // override puts the percolator at 1000, and the sold oven adds nothing.
  const { totals, monthlyCosts, riskAlerts, alerts } = summarizeFleet(own, today);
  expect(totals).toEqual({
    total: 3,
    available: 0,
    assigned: 1,
    portfolioValue: 400 + 1000,
    tco: 3600 + 70 + 9 + 5,
    averageHealthScore: (46 + 80) / 2,
    upcomingMaintenances: 0,
    critical: 1,
    expiredWarranties: 1,
    // January and February, and January alone for what was sold.
    depreciationYtd: 200 + 200 + 100,
    maintenanceCosts: 70 + 5,
  });
  // October to March. The maintenance of 5 in January is missing on purpose: these sums hold
  // breakdowns and repairs only.
  expect(monthlyCosts.map(({ total }) => total)).toEqual([9, 0, 0, 0, 70, 0]);
  expect(monthlyCosts[0]?.period).toBe("oct. 25");
  // The mill’s score of 46 is above the limit of 40; it is at risk because its status is broken.
  expect([riskAlerts, alerts]).toMatchObject([[{ name: "Moulin", currentValue: 400 }], [{ name: "Moulin" }]]);
});

test("a maintenance is announced from thirty days before it until it is done", async () => {
  const { own, add, addEvent } = await start();
  // The notice ends on 2026-04-14, thirty days after today. A maintenance done on 18 February
  // counts for the one due on 20 March, thirty days later, but one done on the 17th doesn’t. With
  // an interval of 58 days the margin shrinks to 29, so the 18th is too early as well.
  const cases: [name: string, details: AssetChanges, maintenanceDates: string[], isAnnounced: boolean][] = [
    ["in thirty days", { nextMaintenanceDate: "2026-04-14" }, [], true],
    ["later", { nextMaintenanceDate: "2026-04-15" }, [], false],
    ["done", { nextMaintenanceDate: "2026-03-01" }, ["2026-03-02"], false],
    ["done early", { nextMaintenanceDate: "2026-03-20" }, ["2026-02-18"], false],
    ["done too early for the next one", { nextMaintenanceDate: "2026-03-20" }, ["2026-02-17"], true],
    [
      "done over half an interval before",
      { nextMaintenanceDate: "2026-03-20", maintenanceFrequencyDays: 58 },
      ["2026-02-18"],
      true,
    ],
    ["overdue", { maintenanceFrequencyDays: 90 }, [], true],
    ["done within its interval", { maintenanceFrequencyDays: 90 }, ["2026-02-01"], false],
    ["planned in the timeline", {}, ["2026-04-01"], true],
    ["planned after the last one was done", {}, ["2026-03-14", "2026-04-01"], true],
    ["planned, and done a little early", {}, ["2026-04-01", "2026-03-14"], false],
  ];
  for (const [name, details, dates] of cases) {
    const assetId = add(name, details);
    // The dates must be added in the order given: the last two cases hold the same days and differ
    // only in which was recorded first.
    for (const date of dates) addEvent(assetId, "maintenance", date);
  }
  // The list of alerts is cut at ten. Six cases are announced here; with more than ten, some would
  // be missing for that reason alone.
  const announced = summarizeFleet(own, today).alerts.map(({ name }) => name);
  expect(cases.map(([name]) => [name, announced.includes(name)])).toEqual(cases.map(([name, , , is]) => [name, is]));
});
