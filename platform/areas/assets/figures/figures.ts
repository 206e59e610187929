/*
 * Computes an asset’s value, costs, result and health from its stored records, along with its
 * depreciation schedule. A reader groups the repairs, upgrades and events by asset once, then
 * serves as many assets as the caller passes. For each, the schedule comes first, since the
 * calculated value depends on its total, and the current value and the profit or loss follow from
 * that. Nothing is written here: the booking of depreciation and the histories use the result.
 */
import { espaces } from "@platform/core/accounts";
import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { describeAccountingAmount } from "@/core/values/accountingAmount";
import { subtractAmounts, sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import { hasLeftFleet } from "@/modules/assets/records/asset";
import type { AssetDepreciationEntry, AssetFinancialSummary } from "@/modules/assets/records/bundle";
import { isExitEvent } from "@/modules/assets/records/event";
import { type AssetRepair, capitalizedAmountOf } from "@/modules/assets/records/repair";
import {
  assetEvents,
  assetRepairs,
  assetTypes,
  assetUpgrades,
  type StoredAsset,
  type StoredAssetEvent,
} from "../collections";
import { depreciationSchedule, residualValueOf } from "./depreciation";
import { healthScoreOf } from "./health";

export type AssetFigures = { financial: AssetFinancialSummary; schedule: AssetDepreciationEntry[] };

export const repairCostWithParts = ({ repairCost, parts }: AssetRepair) =>
  sumAmounts([repairCost ?? 0, ...parts.map(({ price }) => price ?? 0)]);

/** As the pages show it, whose cost includes the parts. Without any amount it stays unknown. */
export const withWholeCost = <Repair extends AssetRepair>(repair: Repair): Repair =>
  repair.parts.some(({ price }) => price) ? { ...repair, repairCost: repairCostWithParts(repair) } : repair;

/** Reads the workspace’s records once, and gives the function that computes an asset’s figures from them on `day`. */
export const figuresReader = (own: Own, day = todayOf(own)) => {
  // The amount 0 is a dummy: only the number of decimals of the workspace’s currency is wanted, to
  // round the schedule.
  const decimals = describeAccountingAmount(0, own(espaces).require(own.espaceId).devise).fractionDigits;
  // These groups are fixed from here on. After a write to repairs, upgrades or events, a new
  // reader is needed to see it.
  const repairsOf = byAsset(own(assetRepairs).all());
  const upgradesOf = byAsset(own(assetUpgrades).all());
  // Only events entered by hand count towards costs, sale price and exit day.
  const eventsOf = byAsset(own(assetEvents).where({ isAutomatic: false }));

  return (asset: StoredAsset): AssetFigures => {
    const [repairs, upgrades, events] = [repairsOf(asset), upgradesOf(asset), eventsOf(asset)];
    const costsOf = (...eventTypes: string[]) =>
      events.filter(({ eventType }) => eventTypes.includes(eventType)).map(({ cost }) => cost ?? 0);

    const lines = own(assetTypes).require(asset.typeId).depreciationActive
      ? depreciationSchedule(asset, upgrades, lastDayOf(asset, events, day), decimals)
      : [];
    // A month can be booked more than once, as corrections are appended. The map keeps the last
    // entry for each month end, and a month not yet booked gets null.
    const entryIds = new Map(asset.bookedDepreciation.map((booked) => [booked.periodEnd, booked.accountingEntryId]));
    const schedule = lines.map((line) => ({ ...line, accountingEntryId: entryIds.get(line.periodEnd) ?? null }));
    // Months that write off nothing have no line, so the last line holds the full total; an empty
    // schedule means 0.
    const accumulatedDepreciation = schedule.at(-1)?.accumulatedDepreciation ?? 0;
    const capitalizedUpgrades = sumAmounts(upgrades.map(capitalizedAmountOf));
    const calculatedValue = sumAmounts([asset.purchasePrice, capitalizedUpgrades, -accumulatedDepreciation]);
    const isOwned = !hasLeftFleet(asset.status);
    // Once the asset has left, the override is ignored and the current value is 0, while the
    // calculated value is kept for the result of the sale.
    const override = isOwned ? asset.valueOverrideAmount : null;
    const currentValue = isOwned ? (override ?? calculatedValue) : 0;

    const repairCosts = sumAmounts([...repairs.map(repairCostWithParts), ...costsOf("panne", "réparation")]);
    const maintenanceCosts = sumAmounts(costsOf("maintenance"));
    // The amount of an "achat" repeats the price, and that of a "perte" what was lost: neither is money spent.
    const tco = sumAmounts([
      asset.purchasePrice,
      repairCosts,
      maintenanceCosts,
      ...upgrades.map(({ upgradeCost, capitalizedAmount }) => upgradeCost || capitalizedAmount),
      ...costsOf("upgrade", "transfert", "mise_au_rebut"),
    ]);
    // Takes the last sale instead of a sum, so that entering a sale again replaces its price.
    const salePrice = costsOf("vente").at(-1) ?? 0;

    const financial: AssetFinancialSummary = {
      currentValue,
      calculatedValue,
      residualValue: residualValueOf(asset, decimals),
      accumulatedDepreciation,
      tco,
      totalCost: tco,
      repairCosts,
      maintenanceCosts,
      capitalizedUpgrades,
      salePrice,
      // Once it has left, as the books have it.
      profitLoss: isOwned ? subtractAmounts(currentValue, tco) : subtractAmounts(salePrice, calculatedValue),
      healthScore: healthScoreOf(asset, repairs, day),
      currentValueSource: override === null ? "calculated" : "manual_override",
      conditionStatus: asset.conditionStatus,
      depreciationMethod: asset.depreciationMethod,
      usefulLifeMonths: asset.usefulLifeMonths,
    };
    return { financial, schedule };
  };
};

/** Up to when an asset depreciates: once it has left, the day of the sale, loss or scrapping that was entered last. */
const lastDayOf = ({ exitDate }: StoredAsset, events: readonly StoredAssetEvent[], day: string) => {
  // Without an exit date the asset goes on depreciating, even if an exit event exists.
  if (exitDate === null) return day;
  // The last in the order of the rows, not the latest date. An exit event without a date is passed
  // over, and the asset’s own exit date serves if none has one.
  const lastDay = events.findLast((event) => isExitEvent(event) && event.eventDate)?.eventDate ?? exitDate;
  // ISO dates compare correctly as text. A reading on 10 April of an asset that left on 15 May
  // still stops at 10 April.
  return lastDay < day ? lastDay : day;
};

/**
 * An asset without rows gets an empty list, so callers need no check. Taking the last sale or exit
 * relies on rows keeping their order within a group.
 */
export const byAsset = <Row extends { assetId: number }>(rows: readonly Row[]) => {
  const groups = groupBy(rows, ({ assetId }) => assetId);
  return ({ id }: StoredAsset) => groups.get(id) ?? [];
};
