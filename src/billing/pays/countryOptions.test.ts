/*
 * Checks that the list offers no name twice, sorts accents the French way and keeps a stored code.
 */
import { expect, test } from "vitest";
import { countryOptions } from "./countryOptions";

test("each country is offered once, and a stored code is kept", () => {
  const names = countryOptions().map(({ label }) => label);
  expect(names).toEqual([...new Set(names)]);
  // By plain character codes, É would come after F.
  expect(names.indexOf("Égypte")).toBeLessThan(names.indexOf("France"));
  const codes = countryOptions("FX").map(({ value }) => value);
  expect(["AA", "DD", "DE", "EU", "FR", "FX", "XA", "ZZ"].filter((code) => codes.includes(code))).toEqual([
    "DE",
    "FR",
    "FX",
  ]);
});
