import type { AccountingPeriod } from "./period";
import type { ResultFigures } from "./report";

/** A closed period, with the figures that its closing has frozen. */
export type ClosingOperation = Pick<AccountingPeriod, "periodId" | "name" | "startDate" | "endDate"> & {
  closedAt: string | null;
  entryCount: number;
} & ResultFigures;
