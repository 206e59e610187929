import * as v from "valibot";
import { requiredText, trimmedText, wholeNumber } from "@/core/records/inputs";
import type { AccountingEntryStatus, AccountingEntrySummary } from "./entry";
import { metadataField } from "./fields";

export const journalCategoryOptions = [
  { value: "general", label: "Opérations diverses" },
  { value: "sales", label: "Ventes" },
  { value: "purchase", label: "Achats" },
  { value: "bank", label: "Banque" },
  { value: "cash", label: "Caisse" },
] as const;
export type JournalCategory = (typeof journalCategoryOptions)[number]["value"];

export const sequenceResetPolicyOptions = [
  { value: "fiscalYear", label: "À chaque exercice" },
  { value: "monthly", label: "Chaque mois" },
  { value: "never", label: "Jamais" },
] as const;

export const journalDraftSchema = v.object({
  code: requiredText(16),
  name: requiredText(120),
  displayOrder: wholeNumber(0, 9999),
  journalCategory: v.picklist(
    journalCategoryOptions.map(({ value }) => value),
    "Catégorie de journal invalide.",
  ),
  /** The code stands in for an empty prefix. */
  sequencePrefix: trimmedText(16),
  sequenceFormat: v.pipe(requiredText(64), v.includes("{number}", "Le format doit contenir {number}.")),
  sequencePadding: wholeNumber(1, 12),
  sequenceResetPolicy: v.picklist(
    sequenceResetPolicyOptions.map(({ value }) => value),
    "Politique de remise à zéro invalide.",
  ),
  sequenceStartNumber: wholeNumber(1, 999_999_999),
  active: v.boolean(),
  metadata: metadataField,
});
export type AccountingJournalDraft = v.InferOutput<typeof journalDraftSchema>;

/** The numbering alone. The counters are no part of it: moving one would leave a gap. */
export const journalSequenceSchema = v.pick(journalDraftSchema, [
  "sequencePrefix",
  "sequenceFormat",
  "sequencePadding",
  "sequenceResetPolicy",
  "sequenceStartNumber",
]);
export type JournalSequence = v.InferOutput<typeof journalSequenceSchema>;

export const defaultJournalDraft: AccountingJournalDraft = {
  code: "",
  name: "",
  displayOrder: 10,
  journalCategory: "general",
  sequencePrefix: "",
  sequenceFormat: "{prefix}/{year}/{number}",
  sequencePadding: 6,
  sequenceResetPolicy: "fiscalYear",
  sequenceStartNumber: 1,
  active: true,
  metadata: {},
};

export type JournalSequenceCounter = { scope: string; nextNumber: number };

export type AccountingJournal = AccountingJournalDraft & {
  journalId: number;
  sequenceCounters: JournalSequenceCounter[];
  usage: {
    postedEntryCount: number;
    unpostedEntryCount: number;
    activeAutomationCount: number;
    activeCashRegisterCount: number;
    cashRegisterCount: number;
  };
};

export type JournalEntriesQuery = {
  search: string | null;
  status: AccountingEntryStatus | null;
  periodId: number | null;
  startDate: string | null;
  endDate: string | null;
  limit: number;
  offset: number;
};

export type JournalEntriesPage = { items: AccountingEntrySummary[]; total: number; offset: number };
