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

/**
 * One line for each calendar month that ended before `day`, from the month of the purchase, which counts in full.
 *
 * Straight-line spreads what is left above the residual value over the months that are left. Declining takes a twelfth
 * of its yearly rate off the opening value, until straight-line gives more: both end on the residual value. An upgrade
 * joins the value in its own month and doesn’t lengthen the useful life. Amounts are rounded to `decimals`.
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
  const monthlyRate = plan.depreciationMethod === "declining" ? plan.decliningRate / 1200 : 0;
  const additions = new Map<number, number>();
  for (const upgrade of upgrades) {
    const month = Math.max(firstMonth, monthNumber(upgrade.upgradeDate));
    additions.set(month, (additions.get(month) ?? 0) + capitalizedAmountOf(upgrade));
  }

  const lines: AssetDepreciationEntry[] = [];
  let [value, accumulatedDepreciation] = [plan.purchasePrice, 0];
  for (let month = firstMonth, currentMonth = monthNumber(day); month < currentMonth; month++) {
    const openingValue = roundAmount(value + (additions.get(month) ?? 0));
    const depreciable = roundAmount(openingValue - residualValue);
    const monthsLeft = endOfLife - month;
    const due = roundTo(Math.max(depreciable / monthsLeft, openingValue * monthlyRate), decimals);
    const depreciationAmount = monthsLeft > 1 ? Math.min(depreciable, due) : depreciable;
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
      // Only purchases are posted to the books.
      accountingEntryId: null,
    });
  }
  return lines;
};

const periodOf = (month: number) => {
  const [year, monthOfYear] = [Math.floor(month / 12), (month % 12) + 1];
  const period = `${year}-${String(monthOfYear).padStart(2, "0")}`;
  return {
    periodStart: `${period}-01`,
    periodEnd: `${period}-${new Date(Date.UTC(year, monthOfYear, 0)).getUTCDate()}`,
  };
};
