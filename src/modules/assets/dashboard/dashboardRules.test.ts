/*
 * Checks which fault a bad dashboard reply is refused for, and how captions are made.
 */
import { expect, test } from "vitest";
import { assetDashboardLabel, checkAssetsDashboard } from "./dashboardRules";

const lists = { riskAlerts: [], alerts: [], statusDistribution: [], typeDistribution: [], monthlyCosts: [] };

// The first and third replies have two faults each, which pins the order of the checks: currency
// before totals, risk alerts before alerts.
test.each([
  [{ currency: "EUR", totals: null }, "assets_dashboard_currency_mismatch"],
  [{ totals: null }, "assets_dashboard_totals_invalid"],
  [{ riskAlerts: undefined, alerts: undefined }, "assets_dashboard_risk_alerts_invalid"],
  [{ monthlyCosts: undefined }, "assets_dashboard_monthly_costs_invalid"],
])("a reply with %o is refused for its first fault", (changes, fault) => {
  // The trip through JSON drops the undefined keys, so those lists are truly absent from the
  // reply.
  const reply = JSON.parse(JSON.stringify({ currency: "MGA", totals: {}, ...lists, ...changes }));
  expect(() => checkAssetsDashboard(reply, "MGA")).toThrow(fault);
});

test("a caption reads as words, and can’t be blank", () => {
  expect(assetDashboardLabel("_under_repair")).toBe("Under repair");
  expect(() => assetDashboardLabel("_ ")).toThrow("assets_dashboard_label_missing");
});
