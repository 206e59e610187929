import { espaces } from "@platform/core/accounts";
import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import type { AccountingSettings } from "@/modules/comptabilite/records/settings";
import { accountingSettings, type StoredSettings } from "./collections";

export const baseCurrencyOf = (own: Own) => own(espaces).require(own.espaceId).devise;

export const storedSettings = (own: Own) =>
  orRefuse(own(accountingSettings).all()[0], "La comptabilité de cet espace n’est pas initialisée.");

export const changeSettings = (own: Own, changes: Partial<StoredSettings>) =>
  own(accountingSettings).change(storedSettings(own).settingsId, changes);

export const readSettings = (own: Own): AccountingSettings => {
  const { espaceId, settingsId, ...settings } = storedSettings(own);
  return { ...settings, baseCurrency: baseCurrencyOf(own) };
};
