/** Ticks stand one of these apart, or ten, a hundred… times as much. */
const roundSteps = [1, 1.5, 2, 2.5, 3, 4, 5, 6, 8, 10, 15, 20];

/** The ticks of an axis with 0 and all values, in at most `most` steps, and where a value stands on it, in percent. */
export const valueScale = (values: number[], most: number) => {
  const [low, high] = [Math.min(0, ...values), Math.max(0, ...values)];
  const areCounts = values.every(Number.isInteger);
  const unit = 10 ** Math.floor(Math.log10(Math.max((high - low) / most, areCounts ? 1 : 0)));
  const sizes = roundSteps.map((round) => round * unit);
  const step =
    sizes
      // Counts have no tick at a half.
      .filter((size) => !areCounts || Number.isInteger(size))
      .find((size) => Math.ceil(high / size) - Math.floor(low / size) <= most) ?? 20 * unit;
  const first = Math.floor(low / step);
  const count = Math.max(Math.ceil(high / step) - first, 1);
  return {
    // 3 × 0.1 is 0.30000000000000004.
    ticks: Array.from({ length: count + 1 }, (_, index) => Number(((first + index) * step).toPrecision(12))),
    percentOf: (value: number) => ((value / step - first) * 100) / count,
  };
};
