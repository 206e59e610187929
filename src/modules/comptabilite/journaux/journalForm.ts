import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { accountingApi } from "../accountingApi";
import { metadataField } from "../records/fields";
import {
  type AccountingJournal,
  type AccountingJournalDraft,
  defaultJournalDraft,
  journalDraftSchema,
} from "../records/journal";

export const parseJournalCategory = (text: string) => parseInput(journalDraftSchema.entries.journalCategory, text);

/** Throws the parser’s own error for text that is not JSON. */
export const parseJournalMetadata = (text: string) => parseInput(metadataField, JSON.parse(text));

export const journalDraftFrom = (journal: AccountingJournal): AccountingJournalDraft => ({
  code: journal.code,
  name: journal.name,
  displayOrder: journal.displayOrder,
  journalCategory: journal.journalCategory,
  sequencePrefix: journal.sequencePrefix,
  sequenceFormat: journal.sequenceFormat,
  sequencePadding: journal.sequencePadding,
  sequenceResetPolicy: journal.sequenceResetPolicy,
  sequenceStartNumber: journal.sequenceStartNumber,
  active: journal.active,
  metadata: journal.metadata,
});

/** A journal as the list holds it now; as it was if it has gone, so that the write says so. */
export const loadJournal = async (journal: AccountingJournal) =>
  (await accountingApi.journals()).find(({ journalId }) => journalId === journal.journalId) ?? journal;

/** The draft, with its metadata typed as JSON text. */
export const journalFormSchema = v.object({
  ...journalDraftSchema.entries,
  metadata: v.pipe(
    v.string(),
    v.rawTransform(({ dataset, addIssue, NEVER }) => {
      try {
        return parseJournalMetadata(dataset.value);
      } catch (error) {
        addIssue({ message: getErrorMessage(error, "Ce texte n’est pas du JSON.") });
        return NEVER;
      }
    }),
  ),
});

export type JournalFormValues = v.InferInput<typeof journalFormSchema>;

/** Of a new journal without one. */
export const journalFormValues = (journal?: AccountingJournal) => {
  const draft = journal ? journalDraftFrom(journal) : defaultJournalDraft;
  return { ...draft, metadata: JSON.stringify(draft.metadata, null, 2) };
};
