import { collection } from "@platform/core/store";
import type { AccountingAccount } from "@/modules/comptabilite/records/account";
import type { AnalyticDimension, AnalyticValue } from "@/modules/comptabilite/records/analytics";
import type { AccountingChartModelDefinition } from "@/modules/comptabilite/records/chartModel";
import type { AccountingEntry } from "@/modules/comptabilite/records/entry";
import type { AccountingJournal } from "@/modules/comptabilite/records/journal";
import type { AccountingPartnerPayload } from "@/modules/comptabilite/records/partner";
import type { AccountingFiscalYear, AccountingPeriod } from "@/modules/comptabilite/records/period";
import type { AccountingPostingRule, PostingRuleLine } from "@/modules/comptabilite/records/postingRule";
import type {
  AccountingConfigurationVersion,
  AccountingSettings,
  AccountingSettingsPayload,
} from "@/modules/comptabilite/records/settings";
import type { ValidationRequest } from "@/modules/comptabilite/records/validation";
import type { AccountRole } from "./defaultChart";

// No figure is stored: balances come from the lines of the entries. Taxes are shared with the sales, in business/fiscal.

type Owned<Fields> = Fields & { espaceId: number };

/** One for each workspace, whose currency it has. */
export type StoredSettings = Owned<Omit<AccountingSettings, "baseCurrency"> & { settingsId: number }>;
export const accountingSettings = collection<StoredSettings>()("accountingSettings", "settingsId");

/** `settings` is what a migration puts in force on its date. */
type StoredConfigurationVersion = Owned<AccountingConfigurationVersion & { settings?: AccountingSettingsPayload }>;
export const configurationVersions = collection<StoredConfigurationVersion>()(
  "accountingConfigurationVersions",
  "configurationVersionId",
);

export type StoredChartModel = Owned<AccountingChartModelDefinition & { chartModelId: number; systemModel: boolean }>;
export const chartModels = collection<StoredChartModel>()("accountingChartModels", "chartModelId");

/** A line keeps its account’s id, so that it follows a change of the code. */
export type StoredPostingRule = Owned<
  Omit<AccountingPostingRule, "lines"> & { lines: (Omit<PostingRuleLine, "accountCode"> & { accountId: number })[] }
>;
export const postingRules = collection<StoredPostingRule>()("accountingPostingRules", "postingRuleId");

/** `role` says what the other modules post to it, and stays when its code is changed. */
export type StoredAccount = Owned<Omit<AccountingAccount, "balance"> & { role?: AccountRole }>;
export const accounts = collection<StoredAccount>()("accountingAccounts", "accountId");

export type StoredJournal = Owned<Omit<AccountingJournal, "usage">>;
export const journals = collection<StoredJournal>()("accountingJournals", "journalId");

export type StoredFiscalYear = Owned<AccountingFiscalYear>;
export const fiscalYears = collection<StoredFiscalYear>()("accountingFiscalYears", "fiscalYearId");

/** `closedAt` is the moment at which a closed period was closed. */
export type StoredPeriod = Owned<AccountingPeriod & { closedAt?: string }>;
export const periods = collection<StoredPeriod>()("accountingPeriods", "periodId");

export type StoredAccountingPartner = Owned<AccountingPartnerPayload & { partnerId: number }>;
export const accountingPartners = collection<StoredAccountingPartner>()("accountingPartners", "partnerId");

export const analyticDimensions = collection<Owned<AnalyticDimension>>()("analyticDimensions", "dimensionId");
export const analyticValues = collection<Owned<AnalyticValue>>()("analyticValues", "analyticValueId");

export type StoredCashRegister = Owned<{
  cashRegisterId: number;
  name: string;
  lieuId: number | null;
  journalId: number;
  accountId: number;
  openingDate: string;
  /** When and what was counted: both null while the register is open. */
  closingDate: string | null;
  actualClosingBalance: number | null;
}>;
export const cashRegisters = collection<StoredCashRegister>()("accountingCashRegisters", "cashRegisterId");

export type StoredEntry = Owned<AccountingEntry & { periodId: number }>;
export const entries = collection<StoredEntry>()("accountingEntries", "entryId");

export type StoredValidationRequest = Owned<
  Omit<ValidationRequest, "entry" | "requestedBy" | "decidedBy"> & {
    entryId: number;
    requestedById: number;
    decidedById: number | null;
  }
>;
export const validationRequests = collection<StoredValidationRequest>()("accountingValidationRequests", "requestId");
