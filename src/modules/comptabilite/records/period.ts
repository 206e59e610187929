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

const isoDay = (moment: number) => new Date(moment).toISOString().slice(0, 10);

const twelveMonthsFrom = (startDate: string): DateRange => {
  const start = new Date(startDate);
  return { startDate, endDate: isoDay(start.setUTCFullYear(start.getUTCFullYear() + 1) - 86_400_000) };
};

/** The one that contains `date` or, where none does, twelve months that begin in `startMonth`, from 1 to 12. */
export const fiscalYearOf = (years: readonly DateRange[], date: string, startMonth: number): DateRange => {
  const known = years.find(({ startDate, endDate }) => startDate <= date && date <= endDate);
  if (known) return { startDate: known.startDate, endDate: known.endDate };
  const year = Number(date.slice(0, 4)) - (Number(date.slice(5, 7)) < startMonth ? 1 : 0);
  return twelveMonthsFrom(isoDay(Date.UTC(year, startMonth - 1, 1)));
};

/** What a new year starts with: the calendar year of `today` or, if another one overlaps it, the year after the last. */
export const nextFiscalYear = (years: readonly DateRange[], today: string): FiscalYearInput => {
  const thisYear = twelveMonthsFrom(`${today.slice(0, 4)}-01-01`);
  const isTaken = years.some(
    ({ startDate, endDate }) => startDate <= thisYear.endDate && thisYear.startDate <= endDate,
  );
  const lastDay = Math.max(...years.map(({ endDate }) => Date.parse(endDate)));
  const next = isTaken ? twelveMonthsFrom(isoDay(lastDay + 86_400_000)) : thisYear;
  return { name: `Exercice ${yearsOf(next)}`, ...next };
};
