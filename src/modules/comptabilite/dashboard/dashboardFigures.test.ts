import { expect, test } from "vitest";
import type { AccountingCapability } from "../records/settings";
import { dashboardFigures } from "./dashboardFigures";

const dashboard = {
  baseCurrency: "MGA",
  revenue: 1,
  expenses: 3,
  result: -2,
  cash: 4,
  receivables: 5,
  payables: 6,
  overdueReceivables: 0,
  taxPayable: 7,
  entriesPendingValidation: 8,
  exceededBudgets: 9,
};

test.for<[AccountingCapability[], string[], string[], string[]]>([
  [[], [], [], []],
  [["partners"], ["Créances échues"], ["Créances 5", "Dettes fournisseurs 6"], []],
  [["budgets", "taxes", "treasury"], ["Trésorerie"], ["Trésorerie 4", "Taxes à payer 7"], ["Budgets dépassés 9"]],
  [["validation"], [], [], ["Écritures à valider 8"]],
])("the capabilities %j decide what is shown", ([enabled, moreMetrics, exposure, controls]) => {
  const shown = dashboardFigures(dashboard, enabled, "2026", String);
  const metrics = shown.metrics.map(({ label, isAlarm }) => (isAlarm ? `${label} !` : label));
  expect(metrics).toEqual(["Chiffre d’affaires", "Résultat de l’exercice 2026 !", ...moreMetrics]);
  expect(shown.exposure.map(({ label, value }) => `${label} ${value}`)).toEqual(exposure);
  expect(shown.controls.map(({ label, value }) => `${label} ${value}`)).toEqual(controls);
});
