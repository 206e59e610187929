/*
 * Serves the accounting settings, their past versions and the exchange rates found in the books.
 * Both writing routes parse the body, save, then read the settings again, so the caller gets the
 * stored state and not an echo of the input.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { parseInput } from "@/core/records/inputs";
import {
  type AccountingConfigurationVersion,
  type AccountingExchangeRate,
  settingsMigrationSchema,
  settingsPayloadSchema,
} from "@/modules/comptabilite/records/settings";
import { postedLines } from "../books/balances";
import { configurationVersions } from "../books/collections";
import { readSettings } from "../books/settings";
import { mayConfigure, mayRead } from "../scopes";
import { migrateSettings, saveSettings } from "./configuration";

export const accountingSettingsRoutes: Area = ({ get, post, put }) => {
  put("/api/comptabilite/settings", mayConfigure, ({ own, body }) => {
    saveSettings(own, parseInput(settingsPayloadSchema, body));
    return readSettings(own);
  });

  post("/api/comptabilite/settings/migrations", mayConfigure, ({ own, body }) => {
    migrateSettings(own, parseInput(settingsMigrationSchema, body));
    return readSettings(own);
  });

  // The settings held in each version are left out of the list, and reversing puts the last added
  // first.
  get("/api/comptabilite/settings/versions", mayRead, ({ own }): AccountingConfigurationVersion[] =>
    own(configurationVersions)
      .all()
      .map(({ espaceId, settings, ...version }) => version)
      .reverse(),
  );

  get("/api/comptabilite/exchange-rates", mayRead, ({ own }) => listExchangeRates(own));
};

/** The rates that the posted lines have used, latest first. EUR/MGA at 5000 means that one euro was 5 000 ariary. */
const listExchangeRates = (own: Own): AccountingExchangeRate[] => {
  // A line counts only if it has a rate and its two currencies differ. The document currency
  // becomes the base of the pair, and a line without a rate date takes that of its entry.
  const rates = postedLines(own).flatMap((line) =>
    line.exchangeRate && line.documentCurrency !== line.baseCurrency
      ? {
          baseCurrency: line.documentCurrency,
          quoteCurrency: line.baseCurrency,
          rate: line.exchangeRate,
          rateDate: line.exchangeRateDate ?? line.entry.entryDate,
          source: line.exchangeRateSource ?? "Saisie manuelle",
        }
      : [],
  );
  // Identical rates are merged by their JSON text, which works because the literal above builds
  // the keys in one fixed order. The id is made for this answer and is not a stored key.
  return [...new Map(rates.map((rate) => [JSON.stringify(rate), rate])).values()]
    .map((rate, index) => ({ exchangeRateId: index + 1, ...rate }))
    .sort((one, other) => other.rateDate.localeCompare(one.rateDate));
};
