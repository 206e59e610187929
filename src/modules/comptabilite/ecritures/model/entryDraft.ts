import { exactSum, type Sides } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import {
  type AccountingEntry,
  type AccountingEntryDraft,
  type AccountingEntryLine,
  emptyEntryLine,
  entryTexts,
} from "../../records/entry";

/** Lines have no id of their own: while an entry is open, `uid` names each of them. Neither field is sent. */
export type DraftLine = AccountingEntryLine & {
  uid: string;
  /** Its amount was computed to balance the others, and nobody has typed over it since. */
  isBalancing?: boolean;
};
export type EntryDraft = Omit<AccountingEntryDraft, "lines"> & { lines: DraftLine[] };

export const withUid = (line: AccountingEntryLine): DraftLine => ({ ...line, uid: crypto.randomUUID() });

export const newEntryDraft = (journalId: number | null, today: string): EntryDraft => ({
  journalId: journalId ?? 0,
  entryDate: today,
  accountingDate: today,
  reference: null,
  description: "",
  partnerId: null,
  documentCurrency: "",
  sourceModule: null,
  sourceEntityType: null,
  sourceEntityId: null,
  lines: [withUid(emptyEntryLine("")), withUid(emptyEntryLine(""))],
  metadata: {},
});

/** With the lines that were known before, each line keeps its `uid`. */
export const entryDraftFromEntry = (entry: AccountingEntry, knownLines: readonly DraftLine[] = []): EntryDraft => {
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
    lines: identifyLines(entry.lines.map(copyEntryLine), knownLines),
    metadata: entry.metadata,
  };
};

const lineNames = [
  (line: AccountingEntryLine) => JSON.stringify(copyEntryLine(line)),
  ({ accountId }: AccountingEntryLine) => `${accountId}`,
];

/** A known line is found again by all that it says, or else by its account. */
const identifyLines = (lines: readonly AccountingEntryLine[], knownLines: readonly DraftLine[]) => {
  const knownOnes = new Map<AccountingEntryLine, DraftLine>();
  for (const nameOf of lineNames) {
    const found = new Set(knownOnes.values());
    const free = groupBy(
      knownLines.filter((known) => !found.has(known)),
      nameOf,
    );
    for (const line of lines) {
      const known = knownOnes.has(line) ? undefined : free.get(nameOf(line))?.shift();
      if (known) knownOnes.set(line, known);
    }
  }
  return lines.map((line): DraftLine => {
    const known = knownOnes.get(line);
    return known ? { ...line, uid: known.uid, isBalancing: known.isBalancing } : withUid(line);
  });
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

export type RequiredField = "journalId" | "accountingDate" | "description" | "accountId";

/** The form marks the field, and gives it the focus. */
export class MissingFieldError extends Error {
  constructor(
    readonly field: RequiredField,
    message: string,
  ) {
    super(message);
  }
}

/** Throws the first reason for which the draft can’t be saved. */
export const validateEntryDraft = (draft: AccountingEntryDraft, balance = entryBalance(draft.lines)) => {
  if (draft.journalId <= 0) throw new MissingFieldError("journalId", entryTexts.journal);
  if (!draft.accountingDate) throw new MissingFieldError("accountingDate", "Saisissez la date comptable.");
  if (!draft.description.trim()) throw new MissingFieldError("description", entryTexts.description);
  const incomplete = draft.lines.findIndex(({ accountId }) => accountId <= 0) + 1;
  if (incomplete > 0) throw new MissingFieldError("accountId", `Ligne ${incomplete} : choisissez un compte comptable.`);
  if (!balance.balanced) throw new Error(entryTexts.unbalanced);
};
