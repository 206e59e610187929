/*
 * Gives the accounting screens their read hooks, each of which ties a cache key to a call of
 * accountingApi. Nearly all go through useAccountingResource, so their keys share the first part
 * "comptabilite" and a write can invalidate them together by naming that part alone. Whatever a
 * loader takes as a parameter is also in its key, so that two different requests never share an
 * answer. Initialization is the one hook that stays outside this prefix.
 */
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { accountingApi } from "./accountingApi";
import type { JournalEntriesQuery } from "./records/journal";
import type { AccountingPartnerType } from "./records/partner";

/** Loads accounting data under the key ["comptabilite", ...key]. */
export const useAccountingResource: typeof useEspaceQuery = (key, load, options) =>
  useEspaceQuery(["comptabilite", ...key], load, options);

/** Its key stands apart, so that a write which refreshes the module doesn't repeat it. Any answer counts, null too. */
export const useAccountingInitialization = () =>
  useEspaceQuery(["comptabiliteInitialization"], () => accountingApi.initialize().then(() => true));

/** They repeat the workspace’s currency, so that those of a former one must not be taken from the cache. */
export const useAccountingSettings = (enabled = true) =>
  useAccountingResource(["settings", useAccountingCurrency()], enabled ? accountingApi.settings : null);
/**
 * With MGA the key is ["comptabilite", "dashboard", "MGA"]; with EUR its last part differs, so the
 * figures are asked for again. The loader itself isn't told the currency.
 */
export const useAccountingDashboard = () =>
  useAccountingResource(["dashboard", useAccountingCurrency()], accountingApi.dashboard);
/**
 * Without an argument `type` is null, which is both a part of the key and what the API call
 * receives. Lists for different types are thus cached apart.
 */
export const useAccountingPartners = (type: AccountingPartnerType | null = null) =>
  useAccountingResource(["partners", type, useAccountingCurrency()], () => accountingApi.partners(type));

/**
 * With `enabled` false, null takes the place of the loader, so the hook can still be called on
 * every render, as React requires. The key doesn't change with it.
 */
export const useAccountingAccounts = (enabled = true) =>
  useAccountingResource(["accounts"], enabled ? accountingApi.accounts : null);
export const useAccountingEntries = () => useAccountingResource(["entries"], accountingApi.entries);
export const useAccountingJournals = () => useAccountingResource(["journals"], accountingApi.journals);
export const useCashRegisters = () => useAccountingResource(["cashRegisters"], accountingApi.cashRegisters);
export const useFiscalYears = () => useAccountingResource(["fiscalYears"], accountingApi.fiscalYears);
export const useAccountingPeriods = () => useAccountingResource(["periods"], accountingApi.periods);
export const useAccountingTaxes = () => useAccountingResource(["taxes"], accountingApi.taxes);
export const useAccountingBudgets = () => useAccountingResource(["budgets"], accountingApi.budgets);
export const useAnalyticDimensions = () =>
  useAccountingResource(["analyticDimensions"], accountingApi.analyticDimensions);
/**
 * The arrow calls the API without arguments, so nothing the query passes to its loader can reach
 * it.
 */
export const useAnalyticValues = () => useAccountingResource(["analyticValues"], () => accountingApi.analyticValues());
export const useAccountingAssets = () => useAccountingResource(["assets"], accountingApi.assets);
export const useValidationRequests = () =>
  useAccountingResource(["validationRequests"], accountingApi.validationRequests);
export const useClosingOperations = () => useAccountingResource(["closingOperations"], accountingApi.closingOperations);
export const useChartModels = () => useAccountingResource(["chartModels"], accountingApi.chartModels);
export const usePostingRules = () => useAccountingResource(["postingRules"], accountingApi.postingRules);
export const useReportDefinitions = () => useAccountingResource(["reportDefinitions"], accountingApi.reportDefinitions);
export const useConfigurationVersions = () =>
  useAccountingResource(["configurationVersions"], accountingApi.configurationVersions);
export const useExchangeRates = () => useAccountingResource(["exchangeRates"], accountingApi.exchangeRates);

/** The previous page stays while the next one loads. */
export const useJournalEntries = (journalId: number, query: JournalEntriesQuery) =>
  useAccountingResource(["journalEntries", journalId, query], () => accountingApi.journalEntries(journalId, query), {
    keepPrevious: true,
  });

/**
 * A null `code` means that no report is chosen: null is then given instead of a loader. The code
 * and both dates are in the key, so changing one of them asks for another report.
 */
export const useAccountingReport = (code: string | null, startDate: string, endDate: string) =>
  useAccountingResource(
    ["report", code, startDate, endDate],
    code === null ? null : () => accountingApi.report(code, startDate, endDate),
  );
