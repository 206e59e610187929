export type AccountingDashboard = {
  baseCurrency: string;
  revenue: number;
  expenses: number;
  result: number;
  cash: number;
  receivables: number;
  payables: number;
  overdueReceivables: number;
  taxPayable: number;
  entriesPendingValidation: number;
  exceededBudgets: number;
};
