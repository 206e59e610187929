/*
 * Checks the rules that tie capabilities to the settings depending on them. Each test starts from
 * one constant payload and chains the two functions, comparing the outcome with that payload plus
 * the expected differences.
 */
import { expect, test } from "vitest";
import type { AccountingSettingsPayload } from "../records/settings";
import { withCapability, withValidation } from "./settingsPayload";

const payload: AccountingSettingsPayload = {
  accountingStandard: "OHADA",
  accountingPolicy: "accrual",
  fiscalYearStartMonth: 1,
  automaticPostingEnabled: true,
  validationEnabled: false,
  defaultChartModelId: null,
  defaultSalesTaxId: 1,
  defaultPurchaseTaxId: 2,
  enabledCapabilities: ["partners", "taxes"],
};

// Switching off "partners" and on again moves it behind "taxes". Doing so with "taxes" keeps the
// order, as it was already last, but loses the tax ids 1 and 2.
test.each([
  ["partners", { enabledCapabilities: ["taxes", "partners"] }],
  ["taxes", { defaultSalesTaxId: null, defaultPurchaseTaxId: null }],
] as const)("%s switched off and on comes last, and restores nothing", (capability, changes) => {
  const restored = withCapability(withCapability(payload, capability, false), capability, true);
  expect(restored).toEqual({ ...payload, ...changes });
});

test("validation brings its capability along, and doesn’t outlive it", () => {
  const enabledCapabilities = ["partners", "taxes", "validation"];
  // Switched on twice, to show that the capability is added once only.
  const validating = withValidation(withValidation(payload, true), true);
  expect(validating).toMatchObject({ validationEnabled: true, enabledCapabilities });
  expect(withValidation(validating, false)).toMatchObject({ validationEnabled: false, enabledCapabilities });
  expect(withCapability(validating, "validation", false)).toEqual(payload);
});
