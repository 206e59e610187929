import { formatDashboardCount } from "@/ui/format";
import { type WifiDashboard, wifiDashboardCounters } from "../records/dashboard";
import type { WifiPresenceChange } from "../records/events";

const isFigure = (value: number) => Number.isFinite(value) && value >= 0;

/** Throws at the first figure that can’t be shown. */
export const checkWifiDashboard = (dashboard: WifiDashboard, currency: string) => {
  if (!wifiDashboardCounters.every((counter) => isFigure(dashboard[counter])))
    throw new Error("Le tableau de bord Wi-Fi contient un indicateur invalide.");
  if (dashboard.currency !== currency)
    throw new Error("La devise du tableau de bord Wi-Fi ne correspond pas à celle de l’espace.");

  for (const plan of dashboard.topPlans) {
    if (plan.currency !== currency)
      throw new Error(`Le plan Wi-Fi ${plan.planId} n’utilise pas la devise de l’espace.`);
    if (!isFigure(plan.sales) || !isFigure(plan.revenue))
      throw new Error(`Le plan Wi-Fi ${plan.planId} contient un total invalide.`);
  }

  const { peakHours, salesTrend, sessionsTrend } = dashboard;
  const trends = { "des heures de pointe": peakHours, "des ventes": salesTrend, "des sessions": sessionsTrend };
  for (const [name, points] of Object.entries(trends)) {
    for (const { label, value } of points) {
      if (!label.trim()) throw new Error(`La tendance ${name} contient un libellé vide.`);
      if (!isFigure(value)) throw new Error(`La tendance ${name} contient une valeur invalide.`);
    }
  }
};

const dayFormat = new Intl.DateTimeFormat("fr-MG", { day: "2-digit", month: "short", timeZone: "UTC" });

export const formatTrendDay = (label: string) => {
  const midnight = Date.parse(`${label}T00:00:00Z`);
  if (Number.isNaN(midnight)) throw new Error(`La période Wi-Fi ${label} est invalide.`);
  return dayFormat.format(midnight);
};

export const formatAverageSession = (seconds: number) => `${formatDashboardCount(Math.round(seconds / 60))} min`;

const countersByStatus = { online: "onlineDevices", offline: "offlineDevices", unknown: "unknownDevices" } as const;

/** Moves a router from one count to another. A status that isn’t counted changes none. */
export const withPresenceChange = (dashboard: WifiDashboard, { previousStatus, presence }: WifiPresenceChange) => {
  const from = countersByStatus[previousStatus];
  const to = countersByStatus[presence.status];
  if (from === to) return dashboard;
  return {
    ...dashboard,
    ...(from && { [from]: Math.max(0, dashboard[from] - 1) }),
    ...(to && { [to]: dashboard[to] + 1 }),
  };
};
