import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import { type FiscalYearInput, type PeriodInput, yearsOf } from "@/modules/comptabilite/records/period";
import { entries, fiscalYears, periods, type StoredFiscalYear, type StoredPeriod } from "./collections";
import { storedSettings } from "./settings";

type Span = { startDate: string; endDate: string };

const contains = (date: string) => (span: Span) => span.startDate <= date && date <= span.endDate;
const overlaps = (span: Span) => (other: Span) => span.startDate <= other.endDate && other.startDate <= span.endDate;

export const byStartDate = (one: Span, other: Span) => one.startDate.localeCompare(other.startDate);

const requireOrder = ({ startDate, endDate }: Span) => {
  if (endDate < startDate) throw invalidField("endDate", "La fin ne peut pas précéder le début.");
};

export const addFiscalYear = (own: Own, input: FiscalYearInput) => {
  requireOrder(input);
  // Nobody can remove a year, and one until 2072 would overlap all that follow.
  const twoYearsLater = `${Number(input.startDate.slice(0, 4)) + 2}${input.startDate.slice(4)}`;
  if (input.endDate >= twoYearsLater) throw invalidField("endDate", "Vérifiez l’année de fin.");
  const other = own(fiscalYears).find(overlaps(input));
  if (other) throw invalidField("startDate", `Ces dates chevauchent celles de « ${other.name} ».`);
  return own(fiscalYears).add({ ...input, status: "open" });
};

export const addPeriod = (own: Own, input: PeriodInput) => {
  const year = own(fiscalYears).find({ fiscalYearId: input.fiscalYearId, status: "open" });
  if (!year) throw invalidField("fiscalYearId", "Choisissez un exercice ouvert de votre espace.");
  requireOrder(input);
  if (input.startDate < year.startDate || input.endDate > year.endDate)
    throw invalidField("startDate", `La période doit être comprise dans « ${year.name} ».`);
  const other = own(periods).find(overlaps(input));
  if (other) throw invalidField("startDate", `Ces dates chevauchent celles de la période « ${other.name} ».`);
  return own(periods).add({ ...input, status: "open" });
};

/** Whatever lies before the end of a closed period is closed too: an entry there would change its balances. */
const lastClosedPeriod = (own: Own) => own(periods).where({ status: "closed" }).sort(byStartDate).at(-1);

export const isDateClosed = (own: Own, date: string) => date <= (lastClosedPeriod(own)?.endDate ?? "");

/** As people see it: what lies before a closed period takes no entry either. */
export const withStatus = <Stored extends StoredFiscalYear | StoredPeriod>(own: Own, stored: Stored): Stored =>
  isDateClosed(own, stored.endDate) ? { ...stored, status: "closed" } : stored;

/** A year typed as 2206 would open that fiscal year, which nobody can remove. */
export const isFarAhead = (own: Own, date: string) => date > addDays(todayOf(own), 366);

/** The period into which a person may book an entry of this date. A missing month is opened, a missing year isn’t. */
export const requireOpenPeriod = (own: Own, date: string) => {
  const period = own(fiscalYears).find(contains(date)) && ensurePeriod(own, date);
  if (!period) throw invalidField("accountingDate", "Aucune période comptable ne contient cette date comptable.");
  if (isDateClosed(own, date))
    throw new Refusal(
      409,
      "invalidState",
      `La période « ${period.name} » est clôturée : choisissez une autre date comptable.`,
    );
  return period;
};

/** The date itself or, when it is closed, the first day that isn’t. */
export const firstOpenDate = (own: Own, date: string) => {
  const closed = lastClosedPeriod(own);
  return closed && date <= closed.endDate ? addDays(closed.endDate, 1) : date;
};

/** The date of what follows from an entry, such as its reversal: the entry’s own, or `today` once that one is closed. */
export const followUpDate = (own: Own, date: string, today: string) => {
  const openDate = isDateClosed(own, date) ? firstOpenDate(own, today) : date;
  ensurePeriod(own, openDate);
  return openDate;
};

export const findPeriod = (own: Own, date: string) => own(periods).find(contains(date));

/** The period of a date. A missing fiscal year is added with its months, a missing month alone. */
export const ensurePeriod = (own: Own, date: string): StoredPeriod => {
  const period = findPeriod(own, date);
  if (period) return period;
  const year = own(fiscalYears).find(contains(date));
  if (year) return addMonth(own, year, date);

  addMonths(own, addYear(own, date));
  return ensurePeriod(own, date);
};

const addMonths = (own: Own, year: StoredFiscalYear) => {
  for (let day = year.startDate; contains(day)(year); ) day = addDays(ensurePeriod(own, day).endDate, 1);
};

/**
 * Draws the open years anew, after a change of their first month. A period in which something is booked stays as it is,
 * so that no entry moves; a year that has begun to be closed, or that ended before `from`, keeps its limits.
 */
export const redrawFiscalYears = (own: Own, from: string) => {
  const booked = new Set(
    own(entries)
      .all()
      .map(({ periodId }) => periodId),
  );
  const kept: StoredPeriod[] = [];
  const isRedrawn = ({ startDate, endDate }: Span) => !isDateClosed(own, startDate) && endDate >= from;
  for (const { fiscalYearId } of own(fiscalYears).where(isRedrawn)) {
    for (const period of own(periods).where({ fiscalYearId })) {
      if (booked.has(period.periodId)) kept.push(period);
      else own(periods).remove(period.periodId);
    }
    own(fiscalYears).remove(fiscalYearId);
  }

  const yearOn = (date: string) => own(fiscalYears).find(contains(date)) ?? addYear(own, date);
  for (const { periodId, startDate, endDate } of kept.sort(byStartDate)) {
    const year = yearOn(startDate);
    if (endDate > year.endDate) own(fiscalYears).change(year.fiscalYearId, { endDate });
    own(periods).change(periodId, { fiscalYearId: year.fiscalYearId });
  }
  yearOn(todayOf(own));
  for (const year of own(fiscalYears).where(({ startDate }) => !isDateClosed(own, startDate))) addMonths(own, year);
};

const addYear = (own: Own, date: string) => {
  if (date < "1900" || date >= "9000")
    throw invalidField("accountingDate", "Cette date ne peut pas être comptabilisée.");
  const monthsSinceStart = (Number(date.slice(5, 7)) - storedSettings(own).fiscalYearStartMonth + 12) % 12;
  const span = freeSpan(monthsFrom(date, -monthsSinceStart, 12), date, own(fiscalYears).all());
  return addFiscalYear(own, { name: `Exercice ${yearsOf(span)}`, ...span });
};

const monthFormat = new Intl.DateTimeFormat("fr-FR", { month: "long", year: "numeric", timeZone: "UTC" });

const addMonth = (own: Own, year: StoredFiscalYear, date: string) => {
  const { startDate, endDate } = freeSpan(monthsFrom(date, 0, 1), date, own(periods).all());
  return addPeriod(own, {
    fiscalYearId: year.fiscalYearId,
    name: monthFormat.format(new Date(date)).replace(/^./, (initial) => initial.toUpperCase()),
    startDate: contains(startDate)(year) ? startDate : year.startDate,
    endDate: contains(endDate)(year) ? endDate : year.endDate,
  });
};

/** The part of a span around `date` that none of the others takes. */
const freeSpan = ({ startDate, endDate }: Span, date: string, others: Span[]): Span => {
  const free = { startDate, endDate };
  for (const other of others) {
    if (other.endDate < date && other.endDate >= free.startDate) free.startDate = addDays(other.endDate, 1);
    if (other.startDate > date && other.startDate <= free.endDate) free.endDate = addDays(other.startDate, -1);
  }
  return free;
};

/** `count` whole months, the first of which is `offset` months after that of `date`. */
export const monthsFrom = (date: string, offset: number, count: number): Span => {
  const day = (months: number, dayOfMonth: number) => {
    const moment = new Date(date);
    moment.setUTCMonth(moment.getUTCMonth() + months, dayOfMonth);
    return moment.toISOString().slice(0, 10);
  };
  return { startDate: day(offset, 1), endDate: day(offset + count, 0) };
};

export const addDays = (date: string, days: number) =>
  new Date(Date.parse(date) + days * 86_400_000).toISOString().slice(0, 10);
