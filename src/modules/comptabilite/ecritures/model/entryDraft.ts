import { exactSum, type Sides } from "../../records/amounts";
import {
  type AccountingEntry,
  type AccountingEntryDraft,
  type AccountingEntryLine,
  emptyEntryLine,
  entryTexts,
} from "../../records/entry";
import { todayInUtc } from "../../records/fields";

export const newEntryDraft = (journalId: number | null): AccountingEntryDraft => ({
  journalId: journalId ?? 0,
  entryDate: todayInUtc(),
  accountingDate: todayInUtc(),
  reference: null,
  description: "",
  partnerId: null,
  documentCurrency: "",
  sourceModule: null,
  sourceEntityType: null,
  sourceEntityId: null,
  lines: [emptyEntryLine(""), emptyEntryLine("")],
  metadata: {},
});

export const entryDraftFromEntry = (entry: AccountingEntry): AccountingEntryDraft => {
  const [firstLine] = entry.lines;
  if (!firstLine) throw new Error("L’écriture comptable ne contient aucune ligne.");
  return {
    journalId: entry.journalId,
    entryDate: entry.entryDate.slice(0, 10),
    accountingDate: entry.accountingDate.slice(0, 10),
    reference: entry.reference,
    description: entry.description,
    partnerId: entry.partnerId,
    documentCurrency: firstLine.documentCurrency,
    sourceModule: entry.sourceModule,
    sourceEntityType: entry.sourceEntityType,
    sourceEntityId: entry.sourceEntityId,
    lines: entry.lines.map(copyEntryLine),
    metadata: entry.metadata,
  };
};

/** Field by field: what a server adds to a line must not be sent back. */
export const copyEntryLine = (line: AccountingEntryLine): AccountingEntryLine => ({
  accountId: line.accountId,
  productId: line.productId,
  partnerId: line.partnerId,
  taxId: line.taxId,
  label: line.label,
  debit: line.debit,
  credit: line.credit,
  documentCurrency: line.documentCurrency,
  baseCurrency: line.baseCurrency,
  amountCurrency: line.amountCurrency,
  exchangeRate: line.exchangeRate,
  exchangeRateDate: line.exchangeRateDate?.slice(0, 10) ?? null,
  exchangeRateSource: line.exchangeRateSource,
  dueDate: line.dueDate?.slice(0, 10) ?? null,
  reconciliationReference: line.reconciliationReference,
  analyticAllocations: line.analyticAllocations.map(({ analyticValueId, percentage, amount }) => ({
    analyticValueId,
    percentage,
    amount,
  })),
  metadata: structuredClone(line.metadata),
});

/** The body that is saved. Texts are trimmed here and not while they are typed, which would eat each space. */
export const entryDraftToSend = (draft: AccountingEntryDraft): AccountingEntryDraft => ({
  ...draft,
  reference: draft.reference?.trim() || null,
  lines: draft.lines.map((line) => ({
    ...copyEntryLine(line),
    exchangeRateSource: line.exchangeRateSource?.trim() || null,
  })),
});

export type EntryBalance = { totalDebit: number; totalCredit: number; difference: number; balanced: boolean };

export const entryBalance = (lines: readonly Sides[]): EntryBalance => {
  const debit = exactSum(lines.map((line) => line.debit));
  const credit = exactSum(lines.map((line) => line.credit));
  const difference = debit.minus(credit);
  return {
    totalDebit: debit.toNumber(),
    totalCredit: credit.toNumber(),
    difference: difference.toNumber(),
    balanced: debit.gt(0) && credit.gt(0) && difference.abs().lt(0.0001),
  };
};

/** Throws the first reason for which the draft can’t be saved. */
export const validateEntryDraft = (draft: AccountingEntryDraft, balance = entryBalance(draft.lines)) => {
  if (draft.journalId <= 0) throw new Error(entryTexts.journal);
  if (!draft.description.trim()) throw new Error(entryTexts.description);
  if (draft.lines.some(({ accountId }) => accountId <= 0)) throw new Error(entryTexts.account);
  if (!balance.balanced) throw new Error(entryTexts.unbalanced);
};
