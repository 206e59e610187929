import { expect, test } from "vitest";
import type { WifiDashboard } from "../records/dashboard";
import type { WifiPresenceStatus } from "../records/device";
import { checkWifiDashboard, formatTrendDay, withPresenceChange } from "./dashboardRules";

const plan = { planId: 4, name: "Journée", sales: 1, revenue: 4000, currency: "MGA" };
const dashboard: WifiDashboard = {
  ...{ onlineDevices: 2, offlineDevices: 1, unknownDevices: 0, activeSessions: 0, averageSessionSeconds: 0 },
  ...{ availableVouchers: 0, soldVouchers: 0, ppskVouchers: 0, hotspotVouchers: 0, todayRevenue: 0 },
  ...{ todayConsumptionBytes: 0, activeAlerts: 0, routersNeedingAttention: 0, internetIncidents: 0 },
  ...{ hotspotIncidents: 0, currency: "MGA", topPlans: [plan], peakHours: [], salesTrend: [], sessionsTrend: [] },
};

test.for<[Partial<WifiDashboard>, string]>([
  [{ activeSessions: -1, currency: "EUR" }, "contient un indicateur invalide."],
  [{ currency: "EUR" }, "ne correspond pas à celle de l’espace."],
  [{ topPlans: [{ ...plan, currency: "EUR" }] }, "Le plan Wi-Fi 4 n’utilise pas la devise"],
  [{ topPlans: [{ ...plan, revenue: Number.NaN }] }, "Le plan Wi-Fi 4 contient un total invalide."],
  [{ peakHours: [{ label: " ", value: 1 }] }, "La tendance des heures de pointe contient un libellé vide."],
  [{ salesTrend: [{ label: "2024-01-01", value: -1 }] }, "La tendance des ventes contient une valeur invalide."],
])("%o is refused", ([change, message]) => {
  expect(() => checkWifiDashboard({ ...dashboard, ...change }, "MGA")).toThrow(message);
});

test("days are formatted", () => {
  expect(formatTrendDay("2024-03-01")).toBe("01 mars");
  expect(() => formatTrendDay("2024-13-01")).toThrow("La période Wi-Fi 2024-13-01 est invalide.");
});

test.for<[WifiPresenceStatus, WifiPresenceStatus, number[]]>([
  ["online", "offline", [1, 2, 0]],
  ["unknown", "online", [3, 1, 0]],
  ["online", "online", [2, 1, 0]],
])("a router that goes from %s to %s leaves the counts at %o", ([previousStatus, status, counts]) => {
  const after = withPresenceChange(dashboard, { deviceId: 1, previousStatus, presence: { status, observedAt: null } });
  expect([after.onlineDevices, after.offlineDevices, after.unknownDevices]).toEqual(counts);
});
