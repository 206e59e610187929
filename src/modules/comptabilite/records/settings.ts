import * as v from "valibot";
import { fullDate, optionalId, wholeNumber } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";

export const accountingStandards = ["OHADA", "IFRS", "GAAP", "CUSTOM"] as const;
export type AccountingStandard = (typeof accountingStandards)[number];
export const accountingStandardWords = {
  OHADA: "OHADA",
  IFRS: "IFRS",
  GAAP: "GAAP",
  CUSTOM: "Personnalisée",
} satisfies Words<AccountingStandard>;

export const accountingPolicies = ["accrual", "cash"] as const;
export type AccountingPolicy = (typeof accountingPolicies)[number];
export const accountingPolicyWords = {
  accrual: "Engagement",
  cash: "Trésorerie",
} satisfies Words<AccountingPolicy>;

/** The optional features of a workspace’s accounting. */
export const accountingCapabilities = [
  { value: "partners", label: "Tiers" },
  { value: "treasury", label: "Trésorerie" },
  { value: "taxes", label: "Taxes" },
  { value: "budgets", label: "Budgets" },
  { value: "analytics", label: "Analytique" },
  { value: "assets", label: "Immobilisations" },
  { value: "validation", label: "Validation" },
] as const;
export type AccountingCapability = (typeof accountingCapabilities)[number]["value"];

export const settingsPayloadSchema = v.object({
  accountingStandard: v.picklist(accountingStandards, "Norme comptable invalide."),
  accountingPolicy: v.picklist(accountingPolicies, "Politique comptable invalide."),
  fiscalYearStartMonth: wholeNumber(1, 12),
  automaticPostingEnabled: v.boolean(),
  validationEnabled: v.boolean(),
  defaultChartModelId: optionalId,
  defaultSalesTaxId: optionalId,
  defaultPurchaseTaxId: optionalId,
  enabledCapabilities: v.array(v.picklist(accountingCapabilities.map(({ value }) => value))),
});
export type AccountingSettingsPayload = v.InferOutput<typeof settingsPayloadSchema>;

export type AccountingSettings = AccountingSettingsPayload & { baseCurrency: string; configurationVersion: number };

export const settingsMigrationSchema = v.object({
  ...settingsPayloadSchema.entries,
  effectiveFrom: fullDate,
  // Sent as typed.
  migrationReason: v.pipe(
    v.string(),
    v.check((reason) => reason.trim() !== "", "Le motif de migration est obligatoire."),
    v.maxLength(500, "Ce champ accepte 500 caractères au plus."),
  ),
});
export type AccountingSettingsMigration = v.InferOutput<typeof settingsMigrationSchema>;

export const configurationStatusWords = {
  scheduled: ["Planifié", "info"],
  active: ["Actif", "good"],
  superseded: "Remplacé",
  cancelled: "Annulé",
} satisfies Words;
export type ConfigurationStatus = keyof typeof configurationStatusWords;

export type AccountingConfigurationVersion = {
  configurationVersionId: number;
  version: number;
  accountingStandard: AccountingStandard;
  accountingPolicy: AccountingPolicy;
  effectiveFrom: string;
  migrationReason: string;
  status: ConfigurationStatus;
};

export type AccountingExchangeRate = {
  exchangeRateId: number;
  baseCurrency: string;
  quoteCurrency: string;
  rate: number;
  rateDate: string;
  source: string;
};
