import { expect, test } from "vitest";
import { nextFiscalYear } from "./period";

const yearTo = (endDate: string) => ({ startDate: "2026-01-01", endDate });

test.each([
  [[], "Exercice 2026", "2026-01-01", "2026-12-31"],
  [[yearTo("2026-12-31")], "Exercice 2027", "2027-01-01", "2027-12-31"],
  // The years are listed in any order, and one of them ends before a leap day.
  [[yearTo("2027-02-28"), yearTo("2026-02-28")], "Exercice 2027-2028", "2027-03-01", "2028-02-29"],
])("after %j a new year is %s", (years, name, startDate, endDate) => {
  expect(nextFiscalYear(years, "2026-12-29")).toEqual({ name, startDate, endDate });
});
