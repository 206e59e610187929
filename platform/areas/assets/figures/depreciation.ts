import type { AssetFields } from "@/modules/assets/records/asset";
import type { AssetDepreciationEntry } from "@/modules/assets/records/bundle";
import { roundAmount } from "@/modules/assets/records/fields";
import { type AssetUpgrade, capitalizedAmountOf } from "@/modules/assets/records/repair";

export type DepreciationPlan = Pick<
  AssetFields,
  | "purchaseDate"
  | "purchasePrice"
  | "depreciationMethod"
  | "usefulLifeMonths"
  | "decliningRate"
  | "residualValueAmount"
  | "residualValueRate"
>;
type Upgrade = Pick<AssetUpgrade, "upgradeDate" | "upgradeCost" | "capitalizedAmount">;

/** Months since the year 0, so that they subtract. */
export const monthNumber = (day: string) => Number(day.slice(0, 4)) * 12 + Number(day.slice(5, 7)) - 1;

const roundTo = (amount: number, decimals: number) => Math.round(roundAmount(amount * 10 ** decimals)) / 10 ** decimals;

/** The larger of the plan’s amount and its share of the price, and never more than the price. */
export const residualValueOf = (plan: DepreciationPlan, decimals: number) => {
  const share = roundTo((plan.purchasePrice * plan.residualValueRate) / 100, decimals);
  return Math.min(plan.purchasePrice, Math.max(plan.residualValueAmount, share));
};

type DepreciationLine = Omit<AssetDepreciationEntry, "accountingEntryId">;

/**
 * One line for each calendar month that ended before `day`, from the month of the purchase, which counts in full.
 *
 * Straight-line spreads what is left above the residual value over the months that are left. Declining takes its rate
 * off the value at the start of each year of depreciation, in twelve equal parts, until straight-line gives more: both
 * end on the residual value. An upgrade joins the value in its own month and doesn’t lengthen the useful life. Amounts
 * are rounded to `decimals`.
 */
export const depreciationSchedule = (
  plan: DepreciationPlan,
  upgrades: readonly Upgrade[],
  day: string,
  decimals: number,
) => {
  const firstMonth = monthNumber(plan.purchaseDate);
  const endOfLife = firstMonth + plan.usefulLifeMonths;
  const residualValue = residualValueOf(plan, decimals);
  const yearlyRate = plan.depreciationMethod === "declining" ? plan.decliningRate / 100 : 0;
  const additions = new Map<number, number>();
  for (const upgrade of upgrades) {
    const month = Math.max(firstMonth, monthNumber(upgrade.upgradeDate));
    additions.set(month, (additions.get(month) ?? 0) + capitalizedAmountOf(upgrade));
  }

  const lines: DepreciationLine[] = [];
  let [value, accumulatedDepreciation] = [plan.purchasePrice, 0];
  /** What the yearly rate still takes off in the current year of depreciation. */
  let leftOfYear = 0;
  for (let month = firstMonth, currentMonth = monthNumber(day); month < currentMonth; month++) {
    const addition = additions.get(month) ?? 0;
    const openingValue = roundAmount(value + addition);
    const monthsLeftOfYear = 12 - ((month - firstMonth) % 12);
    if (monthsLeftOfYear === 12) leftOfYear = openingValue * yearlyRate;
    else leftOfYear += (addition * yearlyRate * monthsLeftOfYear) / 12;
    const depreciable = roundAmount(openingValue - residualValue);
    const monthsLeft = endOfLife - month;
    const due = roundTo(Math.max(depreciable / monthsLeft, leftOfYear / monthsLeftOfYear), decimals);
    const depreciationAmount = monthsLeft > 1 ? Math.min(depreciable, due) : depreciable;
    leftOfYear -= depreciationAmount;
    value = roundAmount(openingValue - depreciationAmount);
    if (depreciationAmount === 0) continue;
    accumulatedDepreciation = roundAmount(accumulatedDepreciation + depreciationAmount);
    lines.push({
      id: month - firstMonth + 1,
      ...periodOf(month),
      depreciationMethod: plan.depreciationMethod,
      depreciationAmount,
      openingValue,
      closingValue: value,
      accumulatedDepreciation,
    });
  }
  return lines;
};

export const periodOf = (month: number) => {
  const [year, monthOfYear] = [Math.floor(month / 12), (month % 12) + 1];
  const period = `${year}-${String(monthOfYear).padStart(2, "0")}`;
  return {
    periodStart: `${period}-01`,
    periodEnd: `${period}-${new Date(Date.UTC(year, monthOfYear, 0)).getUTCDate()}`,
  };
};
