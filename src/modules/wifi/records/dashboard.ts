/**
 * Shapes the figures of the WiFi dashboard: numeric counters, a ranking of plans and series of
 * labelled points. The counter names are listed once as a runtime array, and the dashboard type is
 * derived from it.
 */
export type WifiTrendPoint = { label: string; value: number };

export type WifiTopPlan = { planId: number; name: string; sales: number; revenue: number; currency: string };

/**
 * `as const` keeps each name as a literal type. `WifiDashboard` turns every name into a required
 * number field, so adding one here also changes what the dashboard must contain.
 */
export const wifiDashboardCounters = [
  "onlineDevices",
  "offlineDevices",
  "unknownDevices",
  "activeSessions",
  "availableVouchers",
  "soldVouchers",
  "ppskVouchers",
  "hotspotVouchers",
  "todayRevenue",
  "todayConsumptionBytes",
  "averageSessionSeconds",
  "activeAlerts",
  "routersNeedingAttention",
  "internetIncidents",
  "hotspotIncidents",
] as const;

export type WifiDashboard = Record<(typeof wifiDashboardCounters)[number], number> & {
  currency: string;
  topPlans: WifiTopPlan[];
  peakHours: WifiTrendPoint[];
  /** One point a day, labelled YYYY-MM-DD. */
  salesTrend: WifiTrendPoint[];
  sessionsTrend: WifiTrendPoint[];
};
