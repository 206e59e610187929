/*
 * Checks `readingPlace` with a window 800 px high, whose reading line lies at 200 px.
 */
import { expect, test } from "vitest";
import { readingPlace } from "./readingPlace";

// In the last case the line alone would give group 1, but all the bottoms are within 800, so the
// last group wins.
test.each([
  ["before the first group", [400, 900, 1400], 0],
  ["in the second group", [-200, 300, 900], 1],
  ["at the end of the page, where the last group starts below the line", [-900, 300, 790], 2],
])("%s", (_, bottoms, place) => {
  const groups = bottoms.map((bottom) => ({ bottom }));
  expect(readingPlace(groups, 800)).toBe(place);
});
