import type { Own } from "@platform/core/own";
import type { AccountingJournal } from "@/modules/comptabilite/records/journal";
import { isPosted } from "./balances";
import {
  cashRegisters,
  entries,
  fiscalYears,
  journals,
  periods,
  postingRules,
  type StoredEntry,
  type StoredJournal,
} from "./collections";

export const journalsInOrder = (own: Own) =>
  own(journals)
    .all()
    .sort((one, other) => one.displayOrder - other.displayOrder);

export const toJournal = (own: Own, { espaceId, ...journal }: StoredJournal): AccountingJournal => {
  const { journalId } = journal;
  const ofJournal = own(entries).where({ journalId });
  const postedEntryCount = ofJournal.filter(isPosted).length;
  const registers = own(cashRegisters).where({ journalId });
  const usage = {
    postedEntryCount,
    unpostedEntryCount: ofJournal.length - postedEntryCount,
    activeAutomationCount: own(postingRules).where({ journalId, status: "active" }).length,
    activeCashRegisterCount: registers.filter(({ actualClosingBalance }) => actualClosingBalance === null).length,
    cashRegisterCount: registers.length,
  };
  return { ...journal, usage };
};

type Booking = Pick<StoredEntry, "journalId" | "periodId" | "accountingDate">;

/**
 * The journal’s next number. It is only taken by an entry that is being posted, and a refusal gives it back: there are
 * no gaps. `{year}` is the fiscal year’s first year, followed by the month where the counter starts again each month.
 */
export const takeEntryNumber = (own: Own, { journalId, periodId, accountingDate }: Booking) => {
  const journal = own(journals).require(journalId);
  const { sequenceResetPolicy: policy, sequenceCounters } = journal;
  const fiscalYear = own(fiscalYears).require(own(periods).require(periodId).fiscalYearId);
  const year = policy === "monthly" ? accountingDate.slice(0, 7) : fiscalYear.startDate.slice(0, 4);
  const scope = policy === "never" ? "global" : year;

  const format = (number: number) =>
    journal.sequenceFormat.replace(/\{(prefix|year|number)\}/g, (_placeholder, name) => {
      if (name === "number") return String(number).padStart(journal.sequencePadding, "0");
      return name === "year" ? year : journal.sequencePrefix || journal.code;
    });

  // After a change of the numbering, a counter can meet numbers that were given before; so can that of a journal with
  // another one's prefix.
  const taken = new Set(
    own(entries)
      .all()
      .map(({ entryNumber }) => entryNumber),
  );
  let number = sequenceCounters.find((counter) => counter.scope === scope)?.nextNumber ?? journal.sequenceStartNumber;
  while (taken.has(format(number))) number += 1;

  const counters = [
    ...sequenceCounters.filter((counter) => counter.scope !== scope),
    { scope, nextNumber: number + 1 },
  ];
  own(journals).change(journalId, {
    sequenceCounters: counters.sort((one, other) => one.scope.localeCompare(other.scope)),
  });
  return format(number);
};
