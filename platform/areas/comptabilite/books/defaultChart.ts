import { type AccountNature, isExpense } from "@/modules/comptabilite/records/account";
import type { AccountingChartModelDefinition, ChartModelAccount } from "@/modules/comptabilite/records/chartModel";

/** The accounts to which the other modules post, by their code in the default chart. */
export const accountRoles = {
  fixedAssets: "218",
  accumulatedDepreciation: "281",
  suppliers: "401",
  customers: "411",
  wagesPayable: "421",
  socialSecurity: "431",
  withheldTax: "442",
  payableTax: "4455",
  deductibleTax: "4456",
  collectedTax: "4457",
  suspense: "471",
  bank: "512",
  mobileMoney: "517",
  cash: "531",
  purchases: "607",
  maintenance: "615",
  wages: "641",
  socialCharges: "645",
  depreciation: "681",
  services: "706",
  sales: "707",
} as const;
export type AccountRole = keyof typeof accountRoles;

/** A parent comes before its children. */
const chart: [code: string, name: string, nature: AccountNature, parentCode?: string][] = [
  ["101", "Capital", "equity"],
  ["108", "Compte de l’exploitant", "equity"],
  ["110", "Report à nouveau", "equity"],
  ["120", "Résultat de l’exercice", "equity_current_year"],
  ["164", "Emprunts bancaires", "liability_non_current"],
  ["218", "Matériel et mobilier", "asset_fixed"],
  ["275", "Dépôts et cautionnements versés", "asset_non_current"],
  ["281", "Amortissements des immobilisations", "asset_fixed"],
  ["370", "Stocks de marchandises", "asset_current"],
  ["401", "Fournisseurs", "liability_payable"],
  ["411", "Clients", "asset_receivable"],
  ["421", "Personnel, rémunérations dues", "liability_current"],
  ["431", "Organismes sociaux", "liability_current"],
  ["44", "État", "liability_current"],
  ["442", "Impôts retenus à la source", "liability_current", "44"],
  ["445", "Taxes sur le chiffre d’affaires", "liability_current", "44"],
  ["4455", "TVA à décaisser", "liability_current", "445"],
  ["4456", "TVA déductible", "asset_current", "445"],
  ["4457", "TVA collectée", "liability_current", "445"],
  ["471", "Compte d’attente", "asset_current"],
  ["486", "Charges constatées d’avance", "asset_prepayment"],
  ["512", "Banque", "asset_cash"],
  ["517", "Monnaie mobile", "asset_cash"],
  ["531", "Caisse", "asset_cash"],
  ["603", "Variation des stocks", "expense_direct_cost"],
  ["606", "Eau, électricité et fournitures", "expense"],
  ["607", "Achats de marchandises", "expense_direct_cost"],
  ["613", "Loyers", "expense"],
  ["615", "Entretien et réparations", "expense"],
  ["616", "Assurances", "expense"],
  ["623", "Publicité", "expense"],
  ["624", "Transports", "expense"],
  ["626", "Téléphone et Internet", "expense"],
  ["627", "Services bancaires", "expense"],
  ["635", "Impôts et taxes", "expense"],
  ["641", "Rémunérations du personnel", "expense"],
  ["645", "Charges sociales", "expense"],
  ["658", "Charges diverses", "expense"],
  ["661", "Charges d’intérêts", "expense"],
  ["681", "Dotations aux amortissements", "expense_depreciation"],
  ["706", "Prestations de services", "income"],
  ["707", "Ventes de marchandises", "income"],
  ["758", "Produits divers", "income_other"],
];

export const defaultChart: AccountingChartModelDefinition = {
  code: "PCG",
  name: "Plan comptable général",
  standard: "CUSTOM",
  version: "1",
  description: "Les comptes courants d’un commerce, des classes 1 à 7.",
  active: true,
  accounts: chart.map(([code, name, accountNature, parentCode = null]): ChartModelAccount => {
    const isOfPartners = accountNature === "asset_receivable" || accountNature === "liability_payable";
    const isAsset = accountNature.startsWith("asset") && code !== accountRoles.accumulatedDepreciation;
    return {
      code,
      name,
      parentCode,
      accountClass: code.charAt(0),
      accountNature,
      normalBalance: isAsset || isExpense(accountNature) ? "debit" : "credit",
      reconciliationEnabled: isOfPartners,
      partnerRequired: isOfPartners,
    };
  }),
  metadata: {},
};
