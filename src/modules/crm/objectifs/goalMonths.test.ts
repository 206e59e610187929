import { expect, test } from "vitest";
import { localMonth, monthOptions } from "./goalMonths";

test("the last day of a month gives 25 different months, and a distant selection comes after them", () => {
  const current = localMonth(new Date(2026, 0, 31, 23, 30));
  const options = monthOptions(current, current);
  expect(new Set(options.map(({ id }) => id)).size).toBe(25);
  expect([options[0]?.label, options.at(-1)?.id]).toEqual(["janvier 2025", "2027-01"]);
  expect(monthOptions(current, "2030-01")).toEqual([...options, { id: "2030-01", value: "2030-01", label: "2030-01" }]);
});
