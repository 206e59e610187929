import * as v from "valibot";
import { calendarDate, fullDate, requiredId, requiredText } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";

/** Of a fiscal year, a period or a cash register. */
export type PeriodStatus = "open" | "closed";
export const periodStatusWords = {
  open: ["Ouvert", "info"],
  closed: ["Clôturé", "good"],
} satisfies Words<PeriodStatus>;

export const fiscalYearInputSchema = v.object({
  name: requiredText(120),
  startDate: fullDate,
  endDate: fullDate,
});
export type FiscalYearInput = v.InferOutput<typeof fiscalYearInputSchema>;
export type AccountingFiscalYear = FiscalYearInput & { fiscalYearId: number; status: PeriodStatus };

export const periodInputSchema = v.object({
  fiscalYearId: requiredId("Sélectionnez un exercice comptable."),
  ...fiscalYearInputSchema.entries,
});
export type PeriodInput = v.InferOutput<typeof periodInputSchema>;
export type AccountingPeriod = PeriodInput & { periodId: number; status: PeriodStatus };

/** Both days are included. */
export const dateRangeSchema = v.pipe(
  v.object({ startDate: calendarDate, endDate: calendarDate }),
  v.forward(
    v.check(({ startDate, endDate }) => startDate <= endDate, "La fin ne peut pas précéder le début."),
    ["endDate"],
  ),
);
export type DateRange = v.InferOutput<typeof dateRangeSchema>;

/** "2026", or "2026-2027" for a year that ends in the next one. */
export const yearsOf = ({ startDate, endDate }: DateRange) =>
  [...new Set([startDate.slice(0, 4), endDate.slice(0, 4)])].join("-");

/** The one that contains `date` or, where none does, twelve months that begin in `startMonth`, from 1 to 12. */
export const fiscalYearOf = (years: readonly DateRange[], date: string, startMonth: number): DateRange => {
  const known = years.find(({ startDate, endDate }) => startDate <= date && date <= endDate);
  if (known) return { startDate: known.startDate, endDate: known.endDate };
  const year = Number(date.slice(0, 4)) - (Number(date.slice(5, 7)) < startMonth ? 1 : 0);
  const day = (moment: number) => new Date(moment).toISOString().slice(0, 10);
  return { startDate: day(Date.UTC(year, startMonth - 1, 1)), endDate: day(Date.UTC(year + 1, startMonth - 1, 0)) };
};
