/*
 * Computes the figures of the workspace's Wi-Fi dashboard afresh on each request, from stored
 * routers, alerts, vouchers, sales and sessions. The route reads the workspace's currency and time
 * zone, derives one thirty-day period from them, and hands it to the sale and session figures so
 * that both trends share the same days. Router and voucher figures describe the present and take
 * no period.
 */
import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import { sumAmounts } from "@/core/values/amounts";
import { localDay, localTime } from "@/core/values/timeZones";
import type { WifiDashboard } from "@/modules/wifi/records/dashboard";
import {
  type StoredSale,
  wifiAlerts,
  wifiDevices,
  wifiPlans,
  wifiSales,
  wifiSessions,
  wifiSites,
  wifiVouchers,
} from "../collections";
import { toSession } from "../live/sessions";
import { mayRead } from "../scopes";
import { toVouchers } from "../tickets/vouchers";

export const dashboardRoutes: Area = ({ get }) => {
  get("/api/wifi/dashboard", mayRead, ({ own }): WifiDashboard => {
    const { devise, fuseauHoraire } = own(espaces).require(own.espaceId);
    const period = lastThirtyDays(fuseauHoraire);
    return {
      currency: devise,
      ...routerFigures(own),
      ...voucherFigures(own),
      ...saleFigures(own, period, devise),
      ...sessionFigures(own, period),
    };
  });
};

/** Days are those of the workspace’s clocks. */
const lastThirtyDays = (timeZone: string) => {
  const today = localDay(now(), timeZone);
  // Oldest first, ending today: for 2025-03-20, index 0 is 29 days back, 2025-02-19. A date
  // without a time parses as UTC and `toISOString` answers in UTC, so steps of 24 hours can't skip
  // or repeat a day when local clocks change.
  const days = Array.from({ length: 30 }, (_, index) =>
    new Date(Date.parse(today) - (29 - index) * 86_400_000).toISOString().slice(0, 10),
  );
  return { timeZone, today, days };
};
type Period = ReturnType<typeof lastThirtyDays>;

const count = <Row>(rows: readonly Row[], isCounted: (row: Row) => boolean) => rows.filter(isCounted).length;
const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

/** A disabled router is no longer watched. */
const routerFigures = (own: Own) => {
  const routers = own(wifiDevices)
    .all()
    .filter(({ lifecycleStatus }) => lifecycleStatus !== "disabled");
  // An offline router's alert counts as both kinds of incident. With two `routerOffline` alerts
  // and one `internet` alert open, there are 3 active alerts, 3 internet incidents and 2 hotspot
  // incidents, so these figures don't add up to a total.
  const alerts = own(wifiAlerts).where({ status: "open" });
  /** Behind a router that doesn’t answer, nothing works. */
  const incidentsOf = (type: "internet" | "hotspot") =>
    count(alerts, ({ alertType }) => alertType === type || alertType === "routerOffline");
  const withPresence = (status: string) => count(routers, ({ presence }) => presence.status === status);
  return {
    onlineDevices: withPresence("online"),
    offlineDevices: withPresence("offline"),
    unknownDevices: withPresence("unknown"),
    activeAlerts: alerts.length,
    routersNeedingAttention: count(
      routers,
      ({ deviceId, lastError }) => lastError !== null || alerts.some((alert) => alert.deviceId === deviceId),
    ),
    internetIncidents: incidentsOf("internet"),
    hotspotIncidents: incidentsOf("hotspot"),
  };
};

const voucherFigures = (own: Own) => {
  // `toVouchers` works on the vouchers of one site, hence the walk through the sites.
  const vouchers = own(wifiSites)
    .all()
    .flatMap(({ siteId }) => toVouchers(own, siteId, own(wifiVouchers).where({ siteId })));
  const provisioned = vouchers.filter(({ provisioningStatus }) => provisioningStatus === "succeeded");
  // The hotspot figure is what remains of the provisioned vouchers: 10 provisioned with 4 in PPSK
  // leave 6. Vouchers whose provisioning hasn't succeeded are in neither figure.
  const ppskVouchers = count(provisioned, ({ connectionMethod }) => connectionMethod === "ppsk");
  // Sales are counted by `soldAt` on the stored rows, not by the status that `toVouchers` answers.
  return {
    availableVouchers: count(vouchers, ({ status }) => status === "available"),
    soldVouchers: count(own(wifiVouchers).all(), ({ soldAt }) => soldAt !== null),
    ppskVouchers,
    hotspotVouchers: provisioned.length - ppskVouchers,
  };
};

const revenueOf = (sales: StoredSale[]) => sumAmounts(sales.map(({ amount }) => amount));

const saleFigures = (own: Own, { timeZone, today, days }: Period, currency: string) => {
  // Amounts in different currencies can't be added, so sales in another currency than the
  // workspace's present one are left out. The rows aren't limited to the period: `topPlans` ranks
  // plans on all of them, while the trend picks out its thirty days.
  const sales = own(wifiSales)
    .where({ status: "confirmed", currency })
    .map((sale) => ({ ...sale, day: localDay(sale.soldAt, timeZone) }));
  const revenueOn = (label: string) => revenueOf(sales.filter(({ day }) => day === label));
  return {
    todayRevenue: revenueOn(today),
    salesTrend: days.map((label) => ({ label, value: revenueOn(label) })),
    topPlans: own(wifiPlans)
      .all()
      .flatMap(({ planId, name }) => {
        const sold = sales.filter((sale) => sale.planId === planId);
        // The empty array makes `flatMap` drop a plan that has no confirmed sale, so the list may
        // hold fewer than five.
        return sold.length > 0 ? [{ planId, name, sales: sold.length, revenue: revenueOf(sold), currency }] : [];
      })
      .sort((one, other) => other.revenue - one.revenue)
      .slice(0, 5),
  };
};

/** A session counts for the day and the hour at which it began. */
const sessionFigures = (own: Own, { timeZone, today, days }: Period) => {
  const sessions = own(wifiSessions)
    .all()
    .map((session) => {
      // The local start is cut by position: 08:50 UTC in Antananarivo gives hour 11. A session
      // that begins at 23:30 counts wholly for that day, traffic after midnight included.
      const start = localTime(session.startedAt, timeZone);
      return { ...toSession(session), day: start.slice(0, 10), hour: Number(start.slice(11, 13)) };
    });
  // The average, the trend and the peak hours use these rows only; `activeSessions` reads the full
  // list, so a session still open from before the period counts there.
  const recent = sessions.filter(({ day }) => days.includes(day));
  const todays = recent.filter(({ day }) => day === today);
  // Dividing by at least 1 makes the average 0 rather than NaN when there are no recent sessions.
  // Only hours with a session appear among the peaks.
  return {
    activeSessions: count(sessions, ({ status }) => status === "active"),
    todayConsumptionBytes: sum(todays.map(({ inputBytes, outputBytes }) => inputBytes + outputBytes)),
    averageSessionSeconds: Math.round(sum(recent.map(({ sessionSeconds }) => sessionSeconds)) / (recent.length || 1)),
    sessionsTrend: days.map((label) => ({ label, value: count(recent, ({ day }) => day === label) })),
    peakHours: [...new Set(recent.map(({ hour }) => hour))]
      .map((start) => ({ label: `${start} h – ${start + 1} h`, value: count(recent, ({ hour }) => hour === start) }))
      .sort((one, other) => other.value - one.value)
      .slice(0, 5),
  };
};
