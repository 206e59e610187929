/*
 * Computes the dashboard of the asset register in one reading. summarizeFleet first joins each
 * asset with its figures and its type’s name, then derives narrower lists from those rows: what is
 * in use, at risk, due for maintenance. Costs and depreciations become dated amounts, which sumIn
 * adds up by year or by month. Nothing is stored, so the result depends only on the records and on
 * the day passed in.
 */
import { espaces } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { monthCaption } from "@platform/core/calendar/months";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { addMonths } from "@/core/values/addMonths";
import { sumAmounts } from "@/core/values/amounts";
import { hasLeftFleet } from "@/modules/assets/records/asset";
import type { AlertedAsset, AssetsDashboard } from "@/modules/assets/records/dashboard";
import { assetStatusLabel } from "@/modules/assets/records/labels";
import type { AssetStatus } from "@/modules/assets/records/words";
import { addDays } from "../../comptabilite/books/periods";
import { assetEvents, assetRepairs, assets, assetTypes, type StoredAsset } from "../collections";
import { figuresReader, repairCostWithParts } from "../figures/figures";
import { nextMaintenanceReader } from "../figures/nextMaintenance";
import { latestFirst } from "../registre/answers";
import { mayRead } from "../scopes";

/**
 * A score of exactly 40 is not low: the comparison is strict.
 */
const lowHealth = 40;
const maintenanceNoticeDays = 30;
const listedAlerts = 10;
/**
 * These put an asset at risk whatever its health score. The workshop statuses below feed the other
 * list, so a broken asset can appear in both.
 */
const criticalStatuses: readonly AssetStatus[] = ["broken", "out_of_service"];
const workshopStatuses: readonly AssetStatus[] = ["broken", "repair", "maintenance"];

export const dashboardRoutes: Area = ({ get }) => {
  get("/api/assets/dashboard", mayRead, ({ own }) => summarizeFleet(own, todayOf(own)));
};

/**
 * Counts and amounts cover the whole register. Holders, health, warranties and alerts leave out what is gone or archived.
 */
export const summarizeFleet = (own: Own, today: string): AssetsDashboard => {
  const figuresOf = figuresReader(own, today);
  const register = own(assets)
    .all()
    .map((asset) => {
      const { financial, schedule } = figuresOf(asset);
      const { currentValue, tco, healthScore } = financial;
      return {
        ...asset,
        typeName: own(assetTypes).require(asset.typeId).name,
        currentValue,
        tco,
        healthScore,
        schedule,
      };
    });
  // The base for holders, health, warranties and both lists of alerts. The register itself stays
  // whole for counts and amounts.
  const inUse = register.filter(({ status }) => !hasLeftFleet(status) && status !== "archived");
  const atRisk = inUse.filter(
    ({ status, healthScore }) => healthScore < lowHealth || criticalStatuses.includes(status),
  );
  const nextMaintenanceOf = nextMaintenanceReader(own, today);
  // Included in the notice: on 2026-03-15 it is 2026-04-14. There is no lower limit, so an overdue
  // maintenance stays announced.
  const horizon = addDays(today, maintenanceNoticeDays);
  const isMaintenanceNear = (asset: StoredAsset) => {
    const day = nextMaintenanceOf(asset);
    return day !== null && day <= horizon;
  };
  // Holds the row objects themselves. The lookup below works because it filters the same `inUse`
  // array; copied rows would not be found.
  const toMaintain = new Set(inUse.filter(isMaintenanceNear));
  const alerted = inUse.filter((asset) => workshopStatuses.includes(asset.status) || toMaintain.has(asset));

  const year = today.slice(0, 4);
  // A repair’s cost comes from its own record, parts included. eventCosts adds only events that
  // are not automatic, so the line a repair leaves in the timeline isn’t counted again.
  const repairs = [
    ...own(assetRepairs)
      .all()
      .map((repair) => ({ date: repair.repairDate, amount: repairCostWithParts(repair) })),
    ...eventCosts(own, ["panne", "réparation"]),
  ];
  // Each amount belongs to the month or year in which its period starts.
  const depreciations = register
    .flatMap(({ schedule }) => schedule)
    .map(({ periodStart, depreciationAmount }) => ({ date: periodStart, amount: depreciationAmount }));
  const healthSum = inUse.reduce((sum, { healthScore }) => sum + healthScore, 0);

  // Sorting is stable, so putting broken assets first in `alerts` keeps the order of latestFirst
  // within each group. Both lists are cut only after sorting, while `critical` counts all that are
  // at risk, beyond the ten listed.
  return {
    currency: own(espaces).require(own.espaceId).devise,
    totals: {
      total: register.length,
      available: register.filter(({ status }) => status === "available").length,
      assigned: inUse.filter(({ ownerId }) => ownerId !== null).length,
      portfolioValue: sumAmounts(register.map(({ currentValue }) => currentValue)),
      tco: sumAmounts(register.map(({ tco }) => tco)),
      averageHealthScore: healthSum / (inUse.length || 1),
      upcomingMaintenances: toMaintain.size,
      critical: atRisk.length,
      expiredWarranties: inUse.filter(({ warrantyEndDate }) => warrantyEndDate && warrantyEndDate < today).length,
      depreciationYtd: sumIn(year, depreciations),
      maintenanceCosts: sumIn(year, [...repairs, ...eventCosts(own, ["maintenance"])]),
    },
    statusDistribution: countEach(register.map(({ status }) => assetStatusLabel(status))),
    typeDistribution: countEach(register.map(({ typeName }) => typeName)),
    monthlyCosts: [-5, -4, -3, -2, -1, 0].map((offset) => {
      // Starts from the month alone, so the day plays no part: "2026-03" with −5 gives "2025-10".
      const month = addMonths(today.slice(0, 7), offset);
      return { period: monthCaption(month), total: sumIn(month, repairs) };
    }),
    riskAlerts: atRisk
      .sort((one, other) => one.healthScore - other.healthScore)
      .slice(0, listedAlerts)
      .map((asset) => ({ ...toAlert(asset), healthScore: asset.healthScore, currentValue: asset.currentValue })),
    alerts: latestFirst(alerted, ({ updatedAt }) => updatedAt)
      .sort((one, other) => Number(other.status === "broken") - Number(one.status === "broken"))
      .slice(0, listedAlerts)
      .map((asset) => ({ ...toAlert(asset), updatedAt: asset.updatedAt })),
  };
};

/**
 * An amount without a date matches no period and is left out of the sums.
 */
type DatedAmount = { date: string | null; amount: number };

/** `period` is a year or a month: "2026", "2026-03". */
const sumIn = (period: string, amounts: DatedAmount[]) =>
  sumAmounts(amounts.filter(({ date }) => date?.startsWith(period)).map(({ amount }) => amount));

/**
 * An event whose cost is null counts as 0.
 */
const eventCosts = (own: Own, eventTypes: string[]): DatedAmount[] =>
  own(assetEvents)
    .where(({ eventType, isAutomatic }) => !isAutomatic && eventTypes.includes(eventType))
    .map(({ eventDate, cost }) => ({ date: eventDate, amount: cost ?? 0 }));

/** The most frequent first. */
const countEach = (labels: string[]) => {
  const counts = new Map<string, number>();
  for (const label of labels) counts.set(label, (counts.get(label) ?? 0) + 1);
  // Labels with equal counts stay in the order in which they were first met.
  return [...counts].map(([label, count]) => ({ label, count })).sort((one, other) => other.count - one.count);
};

/**
 * Register rows also carry the schedule and all stored fields; only these five go into an alert.
 */
const toAlert = ({ id, name, code, typeName, status }: AlertedAsset) => ({ id, name, code, typeName, status });
