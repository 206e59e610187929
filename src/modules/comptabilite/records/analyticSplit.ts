import Big from "big.js";
import { groupBy } from "@/core/values/groupBy";
import type { AnalyticValue } from "./analytics";
import type { AnalyticAllocation } from "./entry";

/** Equal shares with four decimals. The last takes the remainder, so that they add up to the total. */
const shareOf = (total: number, count: number, index: number) => {
  const whole = new Big(total).round(4);
  const share = whole.div(count).round(4, Big.roundDown);
  return (index < count - 1 ? share : whole.minus(share.times(count - 1))).toNumber();
};

export const splitAnalyticAllocation = (valueIds: readonly number[], amount: number): AnalyticAllocation[] =>
  valueIds.map((analyticValueId, index) => ({
    analyticValueId,
    percentage: shareOf(100, valueIds.length, index),
    amount: shareOf(amount, valueIds.length, index),
  }));

/** Splits a new amount over the same values. Each dimension splits all of it. */
export const respreadAnalyticAllocations = (
  allocations: readonly AnalyticAllocation[],
  amount: number,
  values: readonly AnalyticValue[],
) => {
  const valuesSplit = allocations.map(({ analyticValueId }) => {
    const value = values.find((known) => known.analyticValueId === analyticValueId);
    if (!value) throw new Error("Une valeur analytique de la ligne est introuvable.");
    return value;
  });
  return [...groupBy(valuesSplit, ({ dimensionId }) => dimensionId).values()].flatMap((ofDimension) =>
    splitAnalyticAllocation(
      ofDimension.map(({ analyticValueId }) => analyticValueId),
      amount,
    ),
  );
};
