import type { AccountingEntry, AccountingEntryDraft, AccountingEntryLine } from "../../records/entry";
import type { JournalCategory } from "../../records/journal";
import { entryDraftFromEntry, newEntryDraft } from "./entryDraft";
import { addEntryLine, applyArticleToLine, duplicateEntryLine, type LineArticle, removeEntryLine } from "./entryEdits";

/** What the editor holds. */
export type EntrySheet = {
  /** The last entry that the server returned. */
  saved: AccountingEntry | null;
  draft: AccountingEntryDraft;
  isChanged: boolean;
  /** One for each line of the draft. Lines have no id, and a row must follow its line when another is removed. */
  lineKeys: number[];
};

const freeKey = (keys: readonly number[]) => Math.max(-1, ...keys) + 1;

export const newEntrySheet = (journalId: number | null, currency: string): EntrySheet => {
  const draft = newEntryDraft(journalId);
  const lines = draft.lines.map((line) => ({ ...line, documentCurrency: currency, baseCurrency: currency }));
  const lineKeys = [...lines.keys()];
  return { saved: null, draft: { ...draft, documentCurrency: currency, lines }, isChanged: false, lineKeys };
};

/** With the keys of the sheet that it replaces, the rows stay mounted. */
export const savedEntrySheet = (saved: AccountingEntry, keys: number[] = []): EntrySheet => ({
  saved,
  draft: entryDraftFromEntry(saved),
  isChanged: false,
  lineKeys: keys.length === saved.lines.length ? keys : [...saved.lines.keys()],
});

/** For a change that keeps the number of lines. */
export const withDraft = (sheet: EntrySheet, draft: AccountingEntryDraft): EntrySheet => ({
  ...sheet,
  draft,
  isChanged: true,
});

export const withLine = (sheet: EntrySheet, key: number, edit: (line: AccountingEntryLine) => AccountingEntryLine) => {
  const lines = sheet.draft.lines.map((line, index) => (sheet.lineKeys[index] === key ? edit(line) : line));
  return withDraft(sheet, { ...sheet.draft, lines });
};

export const withNewLine = (sheet: EntrySheet, baseCurrency: string): EntrySheet => ({
  ...withDraft(sheet, addEntryLine(sheet.draft, baseCurrency)),
  lineKeys: [...sheet.lineKeys, freeKey(sheet.lineKeys)],
});

export const withLineCopy = (sheet: EntrySheet, key: number): EntrySheet => ({
  ...withDraft(sheet, duplicateEntryLine(sheet.draft, sheet.lineKeys.indexOf(key))),
  lineKeys: sheet.lineKeys.flatMap((other) => (other === key ? [key, freeKey(sheet.lineKeys)] : [other])),
});

export const withoutLine = (sheet: EntrySheet, key: number): EntrySheet => ({
  ...withDraft(sheet, removeEntryLine(sheet.draft, sheet.lineKeys.indexOf(key))),
  lineKeys: sheet.lineKeys.filter((other) => other !== key),
});

/** The article goes on the first line without one, else on a new line. */
export const withScannedArticle = (
  sheet: EntrySheet,
  article: LineArticle,
  category: JournalCategory | null,
  baseCurrency: string,
) => {
  const apply = (line: AccountingEntryLine) => applyArticleToLine(line, article, category);
  const key = sheet.lineKeys[sheet.draft.lines.findIndex(({ productId }) => productId === null)];
  if (key !== undefined) return withLine(sheet, key, apply);
  return withLine(withNewLine(sheet, baseCurrency), freeKey(sheet.lineKeys), apply);
};
