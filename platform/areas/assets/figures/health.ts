/*
 * Scores an asset’s health by taking points off 100, from fixed tables and its records. Age and
 * repairs each have a ceiling of 30, whereas condition and status add up freely, so the result is
 * held at 0.
 */
import type { AssetFields } from "@/modules/assets/records/asset";
import type { AssetRepair } from "@/modules/assets/records/repair";
import type { AssetCondition, AssetRepairType, AssetStatus } from "@/modules/assets/records/words";
import { monthNumber } from "./depreciation";

const pointsForAge = 30;
const mostPointsForRepairs = 30;
const conditionPoints: Record<AssetCondition, number> = { new: 0, good: 5, average: 20, bad: 40, out_of_service: 70 };
/**
 * A status that isn’t listed costs nothing.
 */
const statusPoints: Partial<Record<AssetStatus, number>> = {
  maintenance: 10,
  repair: 20,
  broken: 30,
  out_of_service: 50,
};
const repairPoints: Record<AssetRepairType, number> = { minor: 4, major: 10 };

/** 100, less points for the share of the useful life gone by, the condition, the status and the last year’s repairs. */
export const healthScoreOf = (
  asset: Pick<AssetFields, "purchaseDate" | "usefulLifeMonths" | "conditionStatus" | "status">,
  repairs: readonly Pick<AssetRepair, "repairDate" | "repairType">[],
  day: string,
) => {
  // Counts calendar months, whatever the day: on 15 January 2024, a repair of 31 January 2023 is
  // 12 months old and drops out, one of 1 February is 11 and counts.
  const monthsSince = (date: string) => Math.max(0, monthNumber(day) - monthNumber(date));
  const forAge = pointsForAge * Math.min(1, monthsSince(asset.purchaseDate) / asset.usefulLifeMonths);
  const forRepairs = repairs
    .filter(({ repairDate }) => monthsSince(repairDate) < 12)
    .reduce((points, { repairType }) => points + repairPoints[repairType], 0);
  const forState = conditionPoints[asset.conditionStatus] + (statusPoints[asset.status] ?? 0);
  return Math.max(0, Math.round(100 - forAge - forState - Math.min(mostPointsForRepairs, forRepairs)));
};
