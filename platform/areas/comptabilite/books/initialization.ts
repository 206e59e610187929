import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { defaultJournalDraft, journalCategoryOptions } from "@/modules/comptabilite/records/journal";
import { defaultSalesTaxIdOf } from "../../business/fiscal/fiscal";
import { addStandardReports } from "../pilotage/reportDefinitions";
import { accountFor, addModelAccount } from "./accounts";
import { accountingSettings, chartModels, configurationVersions, journals } from "./collections";
import { type AccountRole, accountRoles, defaultChart } from "./defaultChart";
import { ensurePeriod } from "./periods";

const journalCodes = { sales: "VT", purchase: "AC", bank: "BQ", cash: "CA", general: "OD" };

export const isInitialized = (own: Own) => own(accountingSettings).all().length > 0;

/** Gives a workspace its settings, the default chart, a journal of each kind, the standard reports and the current year. Once. */
export const initializeBooks = (own: Own) => {
  if (isInitialized(own)) return;
  const { chartModelId } = own(chartModels).add({ ...defaultChart, systemModel: true });
  for (const account of defaultChart.accounts) addModelAccount(own, chartModelId, account);
  for (const role of Object.keys(accountRoles) as AccountRole[]) accountFor(own, role);

  for (const { value: journalCategory, label: name } of journalCategoryOptions) {
    const code = journalCodes[journalCategory];
    const displayOrder = (Object.values(journalCodes).indexOf(code) + 1) * 10;
    const journal = { code, name, journalCategory, displayOrder, sequencePrefix: code, sequenceCounters: [] };
    own(journals).add({ ...defaultJournalDraft, ...journal });
  }

  addStandardReports(own);

  const framework = { accountingStandard: "CUSTOM", accountingPolicy: "accrual" } as const;
  own(accountingSettings).add({
    ...framework,
    fiscalYearStartMonth: 1,
    automaticPostingEnabled: true,
    validationEnabled: false,
    defaultChartModelId: chartModelId,
    defaultSalesTaxId: defaultSalesTaxIdOf(own),
    defaultPurchaseTaxId: null,
    enabledCapabilities: ["partners", "treasury", "taxes"],
    configurationVersion: 1,
  });
  own(configurationVersions).add({
    ...framework,
    version: 1,
    effectiveFrom: ensurePeriod(own, todayOf(own)).startDate,
    migrationReason: "Configuration initiale",
    status: "active",
  });
};
