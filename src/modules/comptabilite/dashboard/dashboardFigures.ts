import type { ChartFormatter, ChartPoint } from "@/ui/dashboard/chartTypes";
import type { OperationalMetric } from "@/ui/dashboard/OperationalMetrics";
import type { AccountingDashboard } from "../records/dashboard";
import type { AccountingCapability } from "../records/settings";

type Conditional<Item> = Item & { needs?: AccountingCapability };

/** What the dashboard shows with these capabilities. A panel that is left without points isn’t drawn. */
export const dashboardFigures = (
  dashboard: AccountingDashboard,
  enabled: readonly AccountingCapability[],
  years: string,
  amount: ChartFormatter,
) => {
  const { revenue, expenses, result, cash, overdueReceivables } = dashboard;
  const allowed = <Item>(items: Conditional<Item>[]): Item[] =>
    items.filter(({ needs }) => !needs || enabled.includes(needs));

  return {
    metrics: allowed<OperationalMetric>([
      { label: "Chiffre d’affaires", value: amount(revenue), detail: "produits comptabilisés" },
      {
        label: `Résultat de l’exercice ${years}`,
        value: amount(result),
        detail: "produits moins charges",
        isAlarm: result < 0,
      },
      { label: "Trésorerie", value: amount(cash), detail: "comptes de trésorerie", needs: "treasury" },
      {
        label: "Créances échues",
        value: amount(overdueReceivables),
        detail: "montants à recouvrer",
        isAlarm: overdueReceivables > 0,
        needs: "partners",
      },
    ]),
    performance: allowed<ChartPoint>([
      { label: "Produits", value: revenue },
      { label: "Charges", value: expenses },
      { label: "Résultat", value: result, tone: result < 0 ? "bad" : undefined },
    ]),
    exposure: allowed<ChartPoint>([
      { label: "Trésorerie", value: cash, needs: "treasury" },
      { label: "Créances", value: dashboard.receivables, needs: "partners" },
      { label: "Dettes fournisseurs", value: dashboard.payables, needs: "partners" },
      { label: "Taxes à payer", value: dashboard.taxPayable, needs: "taxes" },
    ]),
    controls: allowed<ChartPoint>([
      { label: "Écritures à valider", value: dashboard.entriesPendingValidation, tone: "warning", needs: "validation" },
      { label: "Budgets dépassés", value: dashboard.exceededBudgets, tone: "bad", needs: "budgets" },
    ]),
  };
};
