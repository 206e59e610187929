import { toneOf, wordOf } from "@/core/values/words";
import type { AssetsDashboard } from "../records/dashboard";
import { assetStatusWords } from "../records/words";

const listFaults = [
  ["riskAlerts", "assets_dashboard_risk_alerts_invalid"],
  ["alerts", "assets_dashboard_alerts_invalid"],
  ["statusDistribution", "assets_dashboard_status_distribution_invalid"],
  ["typeDistribution", "assets_dashboard_type_distribution_invalid"],
  ["monthlyCosts", "assets_dashboard_monthly_costs_invalid"],
] as const;

/** The reply, unless it is in another currency or lacks a part. */
export const checkAssetsDashboard = (reply: AssetsDashboard, currency: string) => {
  if (reply?.currency !== currency) throw new Error("assets_dashboard_currency_mismatch");
  if (typeof reply.totals !== "object" || reply.totals === null) throw new Error("assets_dashboard_totals_invalid");
  for (const [list, fault] of listFaults) if (!Array.isArray(reply[list])) throw new Error(fault);
  return reply;
};

/** "in_service" gives "In service". */
export const assetDashboardLabel = (label: string) => {
  const words = label.replaceAll("_", " ").trim();
  if (!words) throw new Error("assets_dashboard_label_missing");
  return words.charAt(0).toUpperCase() + words.slice(1);
};

const statusTones = new Map(
  Object.keys(assetStatusWords).map((status) => [wordOf(assetStatusWords, status), toneOf(assetStatusWords, status)]),
);

/** The tone of a status that the reply names by its word, as its badge has it. */
export const assetDashboardTone = (label: string) => statusTones.get(label);
