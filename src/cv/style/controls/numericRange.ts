import { clamp } from "@/core/values/clamp";

export type NumericRange = { min: number; max: number; step: number; decimals: number };

export const roundTo = (value: number, decimals: number) => Number(value.toFixed(decimals));

export const bringIntoRange = (value: number, { min, max, decimals }: NumericRange) =>
  roundTo(clamp(value, min, max), decimals);

/** The first number of a typed text, with a decimal comma or point; null when there is none. */
export const readTypedNumber = (text: string) => {
  const match = /-?(\d+(\.\d+)?|\.\d+)/.exec(text.replace(",", "."));
  return match && Number(match[0]);
};

/** The step nearest to a place on the track, from 0 at its left end to 1 at its right end. */
export const valueAtRatio = (ratio: number, range: NumericRange) => {
  const { min, max, step } = range;
  return bringIntoRange(min + Math.round((ratio * (max - min)) / step) * step, range);
};
