import type { PeriodStatus } from "./period";

export type AccountingCashRegister = {
  cashRegisterId: number;
  name: string;
  lieuNom: string | null;
  lieuAdresse: string | null;
  openingBalance: number;
  /** What the books say today, for a counted register on the day of its count. */
  theoreticalBalance: number;
  /** When and what was counted: both null while the register is open. */
  closingDate: string | null;
  actualClosingBalance: number | null;
  currency: string;
  status: PeriodStatus;
};
