/*
 * Reduces loaded settings to what can be sent back, and applies the switches that affect more than
 * one field. The functions change no argument; they return a payload, which the caller puts into
 * its form.
 */
import type { AccountingCapability, AccountingSettings, AccountingSettingsPayload } from "../records/settings";

/**
 * Copies named fields only, so a new setting must be added here to reach the form. The
 * capabilities array is shared with `settings`, hence must not be changed in place.
 */
export const toSettingsPayload = (settings: AccountingSettings): AccountingSettingsPayload => ({
  accountingStandard: settings.accountingStandard,
  accountingPolicy: settings.accountingPolicy,
  fiscalYearStartMonth: settings.fiscalYearStartMonth,
  automaticPostingEnabled: settings.automaticPostingEnabled,
  validationEnabled: settings.validationEnabled,
  defaultChartModelId: settings.defaultChartModelId,
  defaultSalesTaxId: settings.defaultSalesTaxId,
  defaultPurchaseTaxId: settings.defaultPurchaseTaxId,
  enabledCapabilities: settings.enabledCapabilities,
});

/** Switching a capability off also clears the settings that depend on it. Switching it on restores nothing. */
export const withCapability = (
  payload: AccountingSettingsPayload,
  capability: AccountingCapability,
  on: boolean,
): AccountingSettingsPayload => {
  const enabled = payload.enabledCapabilities;
  // Already enabled, the same payload comes back, which avoids a duplicate.
  if (on) return enabled.includes(capability) ? payload : { ...payload, enabledCapabilities: [...enabled, capability] };
  // Spreading `false` adds nothing, so other capabilities clear no setting.
  return {
    ...payload,
    enabledCapabilities: enabled.filter((other) => other !== capability),
    ...(capability === "validation" && { validationEnabled: false }),
    ...(capability === "taxes" && { defaultSalesTaxId: null, defaultPurchaseTaxId: null }),
  };
};

/** Validation needs its capability; the capability can stay without it. */
export const withValidation = (payload: AccountingSettingsPayload, on: boolean): AccountingSettingsPayload => ({
  ...(on ? withCapability(payload, "validation", true) : payload),
  validationEnabled: on,
});
