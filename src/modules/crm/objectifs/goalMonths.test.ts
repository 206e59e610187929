/*
 * Checks monthOptions around January 2026: offsets -12 and +12 give 2025-01 and 2027-01, while
 * 2030-01 is appended last.
 */
import { expect, test } from "vitest";
import { monthOptions } from "./goalMonths";

test("25 months surround the current one, and a distant selection comes after them", () => {
  const options = monthOptions("2026-01", "2026-01");
  expect(new Set(options.map(({ id }) => id)).size).toBe(25);
  expect([options[0]?.label, options.at(-1)?.id]).toEqual(["janvier 2025", "2027-01"]);
  expect(monthOptions("2026-01", "2030-01").at(-1)).toEqual({ id: "2030-01", value: "2030-01", label: "janvier 2030" });
});
