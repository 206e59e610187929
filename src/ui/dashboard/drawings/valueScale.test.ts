/*
 * Compares whole lists of ticks, then checks that the first and last stand at 0 and 100 percent.
 */
import { expect, test } from "vitest";
import { valueScale } from "./valueScale";

// For 51 in two steps, 25 would need three, so 30 is taken.
test.each([
  [[51, 20], 2, [0, 30, 60]],
  [[1], 4, [0, 1]],
  [[0, 0], 2, [0, 1]],
  [[0.1, 0.7], 4, [0, 0.2, 0.4, 0.6, 0.8]],
  [[-26_700_000, 32_000_000], 2, [-40_000_000, 0, 40_000_000]],
  [[-3], 4, [-3, -2, -1, 0]],
])("the axis for %j, in %i steps at most, counts %j", (values, most, ticks) => {
  const scale = valueScale(values, most);
  expect(scale.ticks).toEqual(ticks);
  expect(scale.percentOf(ticks[0] ?? 0)).toBeCloseTo(0);
  expect(scale.percentOf(ticks.at(-1) ?? 0)).toBeCloseTo(100);
});
