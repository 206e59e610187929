import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { accountingApi as api } from "@/modules/comptabilite/accountingApi";
import { journalDraftFrom } from "@/modules/comptabilite/journaux/journalForm";
import { defaultJournalDraft, type JournalEntriesQuery } from "@/modules/comptabilite/records/journal";
import { journalSequenceSummary } from "@/modules/comptabilite/records/journalSummaries";

const found = <Value>(value: Value | undefined) => value ?? expect.fail("Not found");
const journalOf = async (code: string) => found((await api.journals()).find((journal) => journal.code === code));

const everything = {
  search: null,
  status: null,
  periodId: null,
  startDate: null,
  endDate: null,
  limit: 500,
  offset: 0,
};
const listEntries = (journalId: number, query: Partial<JournalEntriesQuery> = {}) =>
  api.journalEntries(journalId, { ...everything, ...query });

const start = async () => void (await startTestPlatform()).become("hanta");

test("a code names one journal, whatever its case", async () => {
  await start();
  const taken = { fieldErrors: { code: ["Un autre journal porte déjà ce code."] } };
  await expect(
    api.createJournal({ ...defaultJournalDraft, code: "vt", name: "Autre" }, crypto.randomUUID()),
  ).rejects.toMatchObject(taken);

  await api.createJournal(
    { ...defaultJournalDraft, code: "PA", name: "Paie", sequenceStartNumber: 40 },
    crypto.randomUUID(),
  );
  const journal = await journalOf("PA");
  expect(journalSequenceSummary(journal)).toBe("Nouveau · prochain 40");
  await expect(
    api.updateJournal(journal.journalId, { ...journalDraftFrom(journal), code: "BQ" }),
  ).rejects.toMatchObject(taken);
});

test("only a journal that nothing is waiting on can be deactivated", async () => {
  await start();
  const deactivate = async (code: string) => {
    const journal = await journalOf(code);
    return api.updateJournal(journal.journalId, { ...journalDraftFrom(journal), active: false });
  };
  await expect(deactivate("BQ")).rejects.toThrow(/^\d+ utilisation\(s\) active\(s\)/);

  await deactivate("OD");
  const { journalId, active } = await journalOf("OD");
  expect(active).toBe(false);
  expect((await listEntries(journalId)).total).toBeGreaterThan(0);
});

test("a new numbering goes on from the counter, which no request can move", async () => {
  await start();
  const journal = await journalOf("BQ");
  const sequence = { ...journal, sequencePrefix: "B", sequenceFormat: "{prefix}{number}", sequencePadding: 1 };
  const forged = { ...sequence, sequenceCounters: [], name: "Autre" };
  await api.updateJournalSequence(journal.journalId, forged);
  expect(await journalOf("BQ")).toEqual(sequence);

  const approved = found((await api.entries()).find(({ validationStatus }) => validationStatus === "approved"));
  const counter = journal.sequenceCounters.find(({ scope }) => approved.accountingDate.startsWith(scope));
  expect((await api.postEntry(approved.entryId)).entryNumber).toBe(`B${counter?.nextNumber ?? 1}`);
});

test("a journal’s entries are filtered, then paged", async () => {
  await start();
  const { journalId } = await journalOf("BQ");
  const { items: all } = await listEntries(journalId);
  const rents = all.filter(({ description }) => description === "Loyer du mois");
  const rent = found(rents[2]);
  const draft = found(all.find(({ entryNumber }) => entryNumber === null));
  const day = rent.accountingDate;
  const { periodId } = found(
    (await api.periods()).find(({ startDate, endDate }) => startDate <= day && day <= endDate),
  );

  const cases: [Partial<JournalEntriesQuery>, typeof all][] = [
    [{ search: "LOYER du" }, rents],
    [{ search: rent.entryNumber }, [rent]],
    [{ search: `écriture #${draft.entryId}` }, [draft]],
    [{ status: "draft" }, all.filter(({ status }) => status === "draft")],
    [{ search: "loyer", periodId }, [rent]],
    [{ search: "loyer", startDate: day, endDate: day }, [rent]],
  ];
  for (const [query, items] of cases) expect((await listEntries(journalId, query)).items).toEqual(items);
  expect(await listEntries(journalId, { search: "loyer", limit: 5, offset: 10 })).toEqual({
    items: rents.slice(10),
    total: rents.length,
    offset: 10,
  });
});
