/*
 * Pins down the edge cases of the records' small rules: reference previews, amounts, replaced
 * parts, status labels and calendar days.
 */
import * as v from "valibot";
import { afterEach, expect, test, vi } from "vitest";
import { formatAssetDate, formatAssetShortDate } from "../formatAssetDate";
import { optionalAmountField } from "./fields";
import { assetStatusLabel } from "./labels";
import { assetReferencePreview } from "./reference";
import { assetRepairFormSchema, newRepair } from "./repair";

// Restores the time zone that the last test sets, so it cannot leak into another.
afterEach(() => void vi.unstubAllEnvs());

// "$$" must survive, although `replaceAll` would shorten it in a replacement text. An empty prefix
// stays empty, because only null or undefined falls back to "AST".
test.for([
  [undefined, "Sélectionnez un type"],
  [{}, "AST-2026-00001"],
  [{ codePrefix: "PC{YY}{MM}{DD}" }, "PC260307-2026-00001"],
  [{ codePrefix: "US$$" }, "US$$-2026-00001"],
  [{ codePrefix: "", nextNumberPadding: 0 }, "-2026-1"],
] as const)("the reference of the type %j is previewed as %s", ([type, preview]) => {
  expect(assetReferencePreview(type, "2026-03-07")).toBe(preview);
});

test("an amount is a number or a decimal text, and null when empty", () => {
  // Refusal gets its own word, since null is a valid result for an empty amount.
  const read = (amount: unknown) => {
    const { success, output } = v.safeParse(optionalAmountField, amount);
    return success ? output : "refused";
  };
  expect([0, "1500.00", "12.", ".5", "", null].map(read)).toEqual([0, 1500, 12, 0.5, null, null]);
  // "1e3" fails the pattern, which has no exponent; 1e12 exceeds the limit of 1e11.
  for (const amount of [-1, "-1", "1e3", " ", "abc", 1e12, Number.NaN, true]) expect(read(amount)).toBe("refused");
});

test("a replaced part needs its name as soon as anything else is said of it", () => {
  const isAccepted = (part: object) => v.is(assetRepairFormSchema, { ...newRepair, ...part });
  expect([{}, { partName: "Joint", partPrice: "5" }].map(isAccepted)).toEqual([true, true]);
  // The last part is refused because its name is trimmed to "" before the check.
  for (const part of [{ partPrice: "5" }, { newSerial: "PN-77" }, { partName: " ", oldSerial: "PN-1" }])
    expect(isAccepted(part)).toBe(false);
});

test("a status is named by its value or its alias", () => {
  expect(["broken", "en_panne", "autre", ""].map(assetStatusLabel)).toEqual(["En panne", "En panne", "autre", "-"]);
});

test("a calendar day stays that day west of Greenwich", () => {
  // Cayenne is three hours behind UTC, so 01:00Z on the 5th is 22:00 on the 4th there, while the
  // bare date must stay the 5th.
  vi.stubEnv("TZ", "America/Cayenne");
  const values = ["2026-01-05", "2026-01-05T01:00:00Z", "", "bientôt"];
  expect(values.map(formatAssetDate)).toEqual(["5\u00a0janv.\u00a02026", "4\u00a0janv.\u00a02026", "-", "bientôt"]);
  expect(values.map(formatAssetShortDate)).toEqual(["5\u00a0janv.", "4\u00a0janv.", "-", "bientôt"]);
});
