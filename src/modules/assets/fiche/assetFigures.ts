/*
 * Reads the money and health figures of an asset out of its bundle, turning a missing or malformed
 * amount into 0 and a score into a whole number from 0 to 100. The two builders differ in their
 * fallback: one picks a single source for all its figures, the other decides between summary and
 * asset for each one. Condition and depreciation method pass through as they come, so they may
 * still be missing.
 */
import type { AssetBundle } from "../records/bundle";

type Sources = Pick<AssetBundle, "asset" | "financial">;

/** A number or a plain decimal text; anything else counts as 0. */
export const amountOrZero = (value: unknown) => {
  // "150.50" becomes 150.5, while "1e3" fails the pattern, stays a string and ends as 0.
  const amount = typeof value === "string" && /^-?\d+(\.\d+)?$/.test(value) ? Number(value) : value;
  // The finite check also drops a digit text so long that Number turns it into Infinity.
  return typeof amount === "number" && Number.isFinite(amount) ? amount : 0;
};

/**
 * 130 gives 100, -5 gives 0 and 72.5 gives 73.
 */
const toPercent = (value: number) => Math.round(Math.min(100, Math.max(0, value)));

export const readHealthScore = (value: unknown) => toPercent(amountOrZero(value));

export type OverviewFigures = ReturnType<typeof overviewFigures>;

/** The overview takes every figure from the summary, and from the asset only when there is no summary. */
export const overviewFigures = ({ asset, financial }: Sources) => {
  // Without a summary, the asset's tco stands in for the total cost; the added keys come after the
  // spread so that they win.
  const source = financial ?? { ...asset, totalCost: asset.tco, profitLoss: 0 };
  const [currentValue, totalCost] = [amountOrZero(source.currentValue), amountOrZero(source.totalCost)];
  // A total cost of 0 or less gives a share of 0 instead of a division by zero.
  return {
    currentValue,
    calculatedValue: amountOrZero(source.calculatedValue),
    tco: amountOrZero(source.tco),
    profitLoss: amountOrZero(source.profitLoss),
    /** The current value, in percent of the total cost. */
    valueShare: totalCost > 0 ? toPercent((100 * currentValue) / totalCost) : 0,
    healthScore: readHealthScore(source.healthScore),
    conditionStatus: source.conditionStatus,
    depreciationMethod: source.depreciationMethod,
  };
};

/** The financial tab falls back on the asset figure by figure. */
export const financialFigures = ({ asset, financial }: Sources) => ({
  currentValue: amountOrZero(financial?.currentValue ?? asset.currentValue),
  calculatedValue: amountOrZero(financial?.calculatedValue ?? asset.calculatedValue),
  residualValue: amountOrZero(financial?.residualValue ?? asset.residualValueAmount),
  accumulatedDepreciation: amountOrZero(financial?.accumulatedDepreciation ?? asset.accumulatedDepreciation),
  tco: amountOrZero(financial?.tco ?? asset.tco ?? financial?.totalCost),
  healthScore: readHealthScore(financial?.healthScore ?? asset.healthScore),
  repairCosts: amountOrZero(financial?.repairCosts),
  maintenanceCosts: amountOrZero(financial?.maintenanceCosts),
  capitalizedUpgrades: amountOrZero(financial?.capitalizedUpgrades),
  salePrice: amountOrZero(financial?.salePrice),
  profitLoss: amountOrZero(financial?.profitLoss),
  currentValueSource: financial?.currentValueSource ?? asset.currentValueSource,
  conditionStatus: financial?.conditionStatus ?? asset.conditionStatus,
  depreciationMethod: financial?.depreciationMethod ?? asset.depreciationMethod,
  usefulLifeMonths: financial?.usefulLifeMonths ?? asset.usefulLifeMonths,
});
