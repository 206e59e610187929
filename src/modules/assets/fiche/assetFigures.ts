import type { AssetBundle } from "../records/bundle";

type Sources = Pick<AssetBundle, "asset" | "financial">;

/** A number or a plain decimal text; anything else counts as 0. */
export const readAmount = (value: unknown) => {
  const amount = typeof value === "string" && /^-?\d+(\.\d+)?$/.test(value) ? Number(value) : value;
  return typeof amount === "number" && Number.isFinite(amount) ? amount : 0;
};

const toPercent = (value: number) => Math.round(Math.min(100, Math.max(0, value)));

export const readHealthScore = (value: unknown) => toPercent(readAmount(value));

export type OverviewFigures = ReturnType<typeof overviewFigures>;

/** The overview takes every figure from the summary, and from the asset only when there is no summary. */
export const overviewFigures = ({ asset, financial }: Sources) => {
  const source = financial ?? { ...asset, totalCost: asset.tco, profitLoss: 0 };
  const [currentValue, totalCost] = [readAmount(source.currentValue), readAmount(source.totalCost)];
  return {
    currentValue,
    calculatedValue: readAmount(source.calculatedValue),
    tco: readAmount(source.tco),
    profitLoss: readAmount(source.profitLoss),
    /** The current value, in percent of the total cost. */
    valueShare: totalCost > 0 ? toPercent((100 * currentValue) / totalCost) : 0,
    healthScore: readHealthScore(source.healthScore),
    conditionStatus: source.conditionStatus,
    depreciationMethod: source.depreciationMethod,
  };
};

/** The financial tab falls back on the asset figure by figure. */
export const financialFigures = ({ asset, financial }: Sources) => ({
  currentValue: readAmount(financial?.currentValue ?? asset.currentValue),
  calculatedValue: readAmount(financial?.calculatedValue ?? asset.calculatedValue),
  residualValue: readAmount(financial?.residualValue ?? asset.residualValueAmount),
  accumulatedDepreciation: readAmount(financial?.accumulatedDepreciation ?? asset.accumulatedDepreciation),
  tco: readAmount(financial?.tco ?? asset.tco ?? financial?.totalCost),
  healthScore: readHealthScore(financial?.healthScore ?? asset.healthScore),
  repairCosts: readAmount(financial?.repairCosts),
  maintenanceCosts: readAmount(financial?.maintenanceCosts),
  capitalizedUpgrades: readAmount(financial?.capitalizedUpgrades),
  salePrice: readAmount(financial?.salePrice),
  profitLoss: readAmount(financial?.profitLoss),
  currentValueSource: financial?.currentValueSource ?? asset.currentValueSource,
  conditionStatus: financial?.conditionStatus ?? asset.conditionStatus,
  depreciationMethod: financial?.depreciationMethod ?? asset.depreciationMethod,
  usefulLifeMonths: financial?.usefulLifeMonths ?? asset.usefulLifeMonths,
});
