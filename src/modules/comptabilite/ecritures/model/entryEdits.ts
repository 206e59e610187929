import type { Article } from "@/business/references/records/article";
import { exactSum } from "@/core/values/amounts";
import type { AccountingAccount } from "../../records/account";
import { respreadAnalyticAllocations, splitAnalyticAllocation } from "../../records/analyticSplit";
import type { AnalyticValue } from "../../records/analytics";
import { emptyEntryLine, entryTexts, lineAmount } from "../../records/entry";
import type { JournalCategory } from "../../records/journal";
import { type EntryDraft as Draft, type DraftLine as Line, withUid } from "./entryDraft";

// Each edit returns a new draft or line, or throws the sentence that refuses it. Lines that it leaves alone keep their
// identity, so that their rows needn't render again. A list is undefined while it isn't loaded.

type Values = readonly AnalyticValue[] | undefined;
type Accounts = readonly Pick<AccountingAccount, "accountId" | "partnerRequired">[] | undefined;

const requireValues = (values: Values) => {
  if (!values) throw new Error("Les valeurs analytiques ne sont pas chargées.");
  return values;
};

const withAmounts = (line: Line, debit: number, credit: number, values: Values): Line => ({
  ...line,
  debit,
  credit,
  isBalancing: undefined,
  analyticAllocations: respreadAnalyticAllocations(line.analyticAllocations, debit || credit, requireValues(values)),
});

export const setLineDebit = (line: Line, debit: number, values: Values) =>
  withAmounts(line, debit, debit > 0 ? 0 : line.credit, values);

export const setLineCredit = (line: Line, credit: number, values: Values) =>
  withAmounts(line, credit > 0 ? 0 : line.debit, credit, values);

/** Balances the entry on the last line without a typed amount, or else on a new one. */
export const balanceLastLine = (draft: Draft, baseCurrency: string, values: Values): Draft => {
  const isFree = (line: Line) => line.isBalancing || lineAmount(line) === 0;
  const free = draft.lines.findLast(isFree);
  const difference = exactSum(draft.lines.flatMap((line) => (line === free ? [] : [line.debit, -line.credit])))
    .round(4)
    .toNumber();
  if (!free) return difference === 0 ? draft : balanceLastLine(addEntryLine(draft, baseCurrency), baseCurrency, values);
  const balancing = withAmounts(free, Math.max(0, -difference), Math.max(0, difference), values);
  return {
    ...draft,
    lines: draft.lines.map((line) => (line === free ? { ...balancing, isBalancing: true } : line)),
  };
};

/** The books follow the document’s date, until somebody gives them another one. `typedDate` may be the same by then. */
export const setEntryDate = (draft: Draft, entryDate: string, typedDate: string): Draft => {
  const follows = draft.accountingDate === draft.entryDate && draft.accountingDate !== typedDate;
  return { ...draft, entryDate, accountingDate: follows ? entryDate : draft.accountingDate };
};

/** Replaces the line’s values on one dimension. */
export const allocateAnalyticDimension = (
  line: Line,
  dimensionId: number,
  valueIds: readonly number[],
  values: Values,
): Line => {
  const ofDimension = requireValues(values).filter((value) => value.dimensionId === dimensionId);
  const find = (id: number) => ofDimension.find(({ analyticValueId }) => analyticValueId === id);
  if (!valueIds.every((id) => find(id)?.active))
    throw new Error("La valeur analytique sélectionnée ne correspond pas à la dimension.");
  const amount = lineAmount(line);
  if (valueIds.length > 0 && amount <= 0)
    throw new Error("Saisissez le montant de la ligne avant sa ventilation analytique.");
  const kept = line.analyticAllocations.filter(({ analyticValueId }) => !find(analyticValueId));
  return { ...line, analyticAllocations: [...kept, ...splitAnalyticAllocation(valueIds, amount)] };
};

export type LineArticle = Pick<Article, "id" | "name" | "saleDescription" | "purchaseDescription">;

export const applyArticleToLine = (line: Line, article: LineArticle | null, category: JournalCategory | null): Line => {
  if (!article) return { ...line, productId: null };
  const descriptions: Partial<Record<JournalCategory, string | null>> = {
    sales: article.saleDescription,
    purchase: article.purchaseDescription,
  };
  const description = category && descriptions[category];
  return { ...line, productId: article.id, label: description?.trim() ? description : article.name };
};

/** A first partner goes on the lines whose account requires one; a later one replaces the previous wherever it stood. */
export const setEntryPartner = (draft: Draft, partnerId: number | null, accounts: Accounts): Draft => {
  if (!accounts) throw new Error("Les comptes comptables ne sont pas chargés.");
  const follows = (line: Line) =>
    draft.partnerId === null
      ? partnerId !== null && accounts.find(({ accountId }) => accountId === line.accountId)?.partnerRequired
      : line.partnerId === draft.partnerId;
  return { ...draft, partnerId, lines: draft.lines.map((line) => (follows(line) ? { ...line, partnerId } : line)) };
};

export const setLineAccount = (
  line: Line,
  accountId: number,
  entryPartnerId: number | null,
  accounts: Accounts,
): Line => {
  const account = accounts?.find((known) => known.accountId === accountId);
  if (accountId > 0 && !account) throw new Error("Le compte comptable sélectionné est introuvable.");
  return { ...line, accountId, partnerId: account?.partnerRequired ? entryPartnerId : line.partnerId };
};

const noConversion = { amountCurrency: null, exchangeRate: null, exchangeRateDate: null, exchangeRateSource: null };

export const setDocumentCurrency = (draft: Draft, documentCurrency: string): Draft => ({
  ...draft,
  documentCurrency,
  lines: draft.lines.map((line) => ({
    ...line,
    documentCurrency,
    ...(line.baseCurrency === documentCurrency && noConversion),
  })),
});

/** The new line is in the document’s currency, and kept in the workspace’s like the others. */
export const addEntryLine = (draft: Draft, baseCurrency: string): Draft => ({
  ...draft,
  lines: [...draft.lines, withUid({ ...emptyEntryLine(draft.documentCurrency), baseCurrency })],
});

export const duplicateEntryLine = (draft: Draft, index: number): Draft => ({
  ...draft,
  lines: draft.lines.flatMap((line, at) => (at === index ? [line, withUid(line)] : [line])),
});

export const removeEntryLine = (draft: Draft, index: number): Draft => {
  if (draft.lines.length <= 2) throw new Error(entryTexts.twoLines);
  return { ...draft, lines: draft.lines.filter((_line, at) => at !== index) };
};
