import { isSameValue } from "@/core/values/isSameValue";
import { mergeChanges } from "@/ui/form/mergeChanges";
import type { AccountingEntry } from "../../records/entry";
import type { JournalCategory } from "../../records/journal";
import { type DraftLine, type EntryDraft, entryDraftFromEntry, newEntryDraft } from "./entryDraft";
import { addEntryLine, applyArticleToLine, duplicateEntryLine, type LineArticle, removeEntryLine } from "./entryEdits";

/** What the editor holds. */
export type EntrySheet = {
  /** The last entry that the server returned. */
  saved: AccountingEntry | null;
  /** The draft as it was opened or last saved. */
  start: EntryDraft;
  draft: EntryDraft;
  /** Somebody has deleted the saved entry. */
  isDeleted?: boolean;
};

export const newEntrySheet = (journalId: number | null, currency: string, today: string): EntrySheet => {
  const empty = newEntryDraft(journalId, today);
  const lines = empty.lines.map((line) => ({ ...line, documentCurrency: currency, baseCurrency: currency }));
  const draft = { ...empty, documentCurrency: currency, lines };
  return { saved: null, start: draft, draft };
};

/** With the lines of the sheet that it replaces, the rows stay mounted. */
export const savedEntrySheet = (saved: AccountingEntry, lines?: readonly DraftLine[]): EntrySheet => {
  const draft = entryDraftFromEntry(saved, lines);
  return { saved, start: draft, draft };
};

export const hasChanges = ({ start, draft }: EntrySheet) => start !== draft && !isSameValue(start, draft);

/** A new entry in which nothing was typed is of today, also when its form was opened yesterday. */
export const withToday = (sheet: EntrySheet, today: string): EntrySheet => {
  if (sheet.saved || hasChanges(sheet)) return sheet;
  const draft = { ...sheet.draft, entryDate: today, accountingDate: today };
  return { ...sheet, start: draft, draft };
};

/** What was typed since `start`, on the entry as it is now. `conflicts` holds what others wrote in the same places. */
export const mergeEntry = ({ start, draft }: EntrySheet, latest: AccountingEntry) => {
  const sheet = savedEntrySheet(latest, start.lines);
  if (start === draft) return { sheet, conflicts: {} };
  const { values, conflicts } = mergeChanges(start, draft, sheet.start);
  return { sheet: { ...sheet, draft: values }, conflicts };
};

export const withDraft = (sheet: EntrySheet, draft: EntryDraft): EntrySheet => ({ ...sheet, draft });

export const withLine = (sheet: EntrySheet, uid: string, edit: (line: DraftLine) => DraftLine) => {
  const lines = sheet.draft.lines.map((line) => (line.uid === uid ? edit(line) : line));
  return withDraft(sheet, { ...sheet.draft, lines });
};

const placeOf = ({ draft }: EntrySheet, uid: string) => draft.lines.findIndex((line) => line.uid === uid);

export const withNewLine = (sheet: EntrySheet, baseCurrency: string) =>
  withDraft(sheet, addEntryLine(sheet.draft, baseCurrency));

export const withLineCopy = (sheet: EntrySheet, uid: string) =>
  withDraft(sheet, duplicateEntryLine(sheet.draft, placeOf(sheet, uid)));

export const withoutLine = (sheet: EntrySheet, uid: string) =>
  withDraft(sheet, removeEntryLine(sheet.draft, placeOf(sheet, uid)));

/** The article goes on the first line without one, else on a new line. */
export const withScannedArticle = (
  sheet: EntrySheet,
  article: LineArticle,
  category: JournalCategory | null,
  baseCurrency: string,
) => {
  const isFree = ({ productId }: DraftLine) => productId === null;
  const roomy = sheet.draft.lines.some(isFree) ? sheet : withNewLine(sheet, baseCurrency);
  const place = roomy.draft.lines.findIndex(isFree);
  const lines = roomy.draft.lines.map((line, index) =>
    index === place ? applyArticleToLine(line, article, category) : line,
  );
  return withDraft(roomy, { ...roomy.draft, lines });
};
