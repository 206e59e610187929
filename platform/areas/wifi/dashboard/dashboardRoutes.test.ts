/*
 * Checks the dashboard's arithmetic against a few hand-made sales and sessions at a frozen clock.
 * The demo's own rows are removed first, so each expected figure can be worked out from the rows
 * added here.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { wifiApi } from "@/modules/wifi/wifiApi";
import { wifiSales, wifiSessions } from "../collections";
import { recordPresence } from "../live/presence";
import { wifiDemo } from "../sites/sites.demo";

test("the figures count confirmed sales and sessions by the workspace’s days and hours", async () => {
  const platform = await startTestPlatform();
  const own = platform.own(demo.cafe);
  // Kept as templates before the removal below, so that the added rows have every field.
  const [sale, session] = [own(wifiSales).require(1), own(wifiSessions).require(1)];
  for (const { saleId } of own(wifiSales).all()) own(wifiSales).remove(saleId);
  for (const { sessionId } of own(wifiSessions).all()) own(wifiSessions).remove(sessionId);
  vi.setSystemTime("2025-03-20T09:00:00Z");

  // Antananarivo is three hours ahead: its day begins at 21:00.
  const { heure, journee } = wifiDemo.plans;
  const { saleId, ...sold } = sale;
  // Midnight of the 20th in local time, so it counts for today.
  own(wifiSales).add({ ...sold, planId: heure, amount: 1000, soldAt: "2025-03-19T21:00:00.000Z" });
  // One minute earlier is still the 19th: it misses `todayRevenue` but counts in `topPlans` and
  // the trend.
  own(wifiSales).add({ ...sold, planId: journee, amount: 4000, soldAt: "2025-03-19T20:59:00.000Z" });
  own(wifiSales).add({ ...sold, planId: heure, amount: 9000, soldAt: "2025-03-20T08:00:00.000Z", status: "pending" });
  const { sessionId, ...visit } = { ...session, uploadBps: 8, downloadBps: 72 };
  // At 09:00 it has run 600 seconds, at (8 + 72) / 8 = 10 bytes a second: 6000 bytes. It began at
  // 11:50 local time.
  own(wifiSessions).add({ ...visit, startedAt: "2025-03-20T08:50:00.000Z", endsAt: "2025-03-20T10:00:00.000Z" });
  // One day before the window, which opens on 2025-02-19, so the average stays at 600.
  own(wifiSessions).add({ ...visit, startedAt: "2025-02-18T08:00:00.000Z", endsAt: "2025-02-18T09:00:00.000Z" });
  recordPresence(own, wifiDemo.routers.etage, "online");

  platform.become("tiana", demo.cafe);
  const dashboard = await wifiApi.dashboard();
  expect(dashboard).toMatchObject({
    todayRevenue: 1000,
    topPlans: [
      { name: "Journée", sales: 1, revenue: 4000 },
      { name: "1 heure", sales: 1, revenue: 1000 },
    ],
    activeSessions: 1,
    todayConsumptionBytes: 6000,
    averageSessionSeconds: 600,
    peakHours: [{ label: "11 h – 12 h", value: 1 }],
    onlineDevices: 3,
    offlineDevices: 0,
  });
  expect(dashboard.salesTrend.at(-2)).toEqual({ label: "2025-03-19", value: 4000 });
  expect(dashboard.sessionsTrend[0]).toEqual({ label: "2025-02-19", value: 0 });
});
