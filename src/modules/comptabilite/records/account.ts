import * as v from "valibot";
import { optionalId, requiredText } from "@/core/records/inputs";
import { metadataField } from "./fields";

export const accountNatures = [
  { value: "asset_receivable", label: "Créances clients" },
  { value: "asset_cash", label: "Banque et caisse" },
  { value: "asset_current", label: "Actifs circulants" },
  { value: "asset_non_current", label: "Actifs non circulants" },
  { value: "asset_prepayment", label: "Charges constatées d’avance" },
  { value: "asset_fixed", label: "Immobilisations" },
  { value: "liability_payable", label: "Dettes fournisseurs" },
  { value: "liability_credit_card", label: "Dettes carte de crédit" },
  { value: "liability_current", label: "Dettes à court terme" },
  { value: "liability_non_current", label: "Dettes à long terme" },
  { value: "equity", label: "Capitaux propres" },
  { value: "equity_current_year", label: "Résultat de l’exercice" },
  { value: "income", label: "Produits" },
  { value: "income_other", label: "Autres produits" },
  { value: "expense", label: "Charges" },
  { value: "expense_depreciation", label: "Amortissements" },
  { value: "expense_direct_cost", label: "Coût des ventes" },
  { value: "off_balance", label: "Hors bilan" },
] as const;
export type AccountNature = (typeof accountNatures)[number]["value"];

export const isIncome = (nature: AccountNature) => nature.startsWith("income");
export const isExpense = (nature: AccountNature) => nature.startsWith("expense");

export const accountPayloadSchema = v.object({
  chartModelId: optionalId,
  parentAccountId: optionalId,
  code: requiredText(32),
  name: requiredText(180),
  accountClass: requiredText(32),
  accountNature: v.picklist(
    accountNatures.map(({ value }) => value),
    "Choisissez un type de compte.",
  ),
  normalBalance: v.picklist(["debit", "credit"], "Solde normal invalide."),
  reconciliationEnabled: v.boolean(),
  partnerRequired: v.boolean(),
  taxRequired: v.boolean(),
  currencyMode: v.picklist(["base", "foreign", "multi"], "Mode devise invalide."),
  active: v.boolean(),
  locked: v.boolean(),
  metadata: metadataField,
});
export type AccountingAccountPayload = v.InferOutput<typeof accountPayloadSchema>;
export type NormalBalance = AccountingAccountPayload["normalBalance"];

export type AccountingAccount = AccountingAccountPayload & {
  accountId: number;
  /** Of the account and its sub-accounts; positive on its normal side. */
  balance: number;
};
