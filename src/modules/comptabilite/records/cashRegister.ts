import type { PeriodStatus } from "./period";

export type AccountingCashRegister = {
  cashRegisterId: number;
  name: string;
  lieuNom: string | null;
  lieuAdresse: string | null;
  openingBalance: number;
  theoreticalBalance: number;
  /** Null while the register is open. */
  actualClosingBalance: number | null;
  currency: string;
  status: PeriodStatus;
};
