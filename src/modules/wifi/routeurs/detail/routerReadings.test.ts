/*
 * Checks the formatting of router figures, the bounds of the used share and the choice between two
 * readings.
 */
import { expect, test } from "vitest";
import { formatMegabytes, formatUptime, newestReading, usedPercent } from "./routerReadings";

test.each([
  [formatUptime, 90_061, "1j 1h"],
  [formatUptime, 3660, "1h 1min"],
  [formatUptime, 59, "0min"],
  [formatMegabytes, 536_870_912, "512 Mo"],
  [formatMegabytes, 1536, "0 Mo"],
  [formatMegabytes, Number.NaN, "Non disponible"],
])("%o shows %d as %s", (format, value, text) => {
  // Intl may put a no-break space between number and unit, so any white space is made plain before
  // comparing.
  expect(format(value).replace(/\s/g, " ")).toBe(text);
});

test("a used share stays a percentage, whatever the router reports", () => {
  // More free than total would give -100, clamped to 0; a total of 0 gives 0 without dividing.
  expect([usedPercent(512, 1024), usedPercent(2048, 1024), usedPercent(0, 0)]).toEqual([50, 0, 0]);
});

test("only a later reading replaces the one that is shown", () => {
  const at = (time: string) => ({ observedAt: `2026-01-05T${time}Z` });
  const held = at("10:00:02");
  expect(newestReading(held, at("10:00:01"))).toBe(held);
  expect(newestReading(held, at("10:00:02.000"))).toBe(held);
  // Compared as text, "02.500Z" would sort before "02Z"; comparing instants gets the order right.
  expect(newestReading(held, at("10:00:02.500"))).not.toBe(held);
});
