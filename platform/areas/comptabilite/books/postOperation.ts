import type { Own } from "@platform/core/own";
import { invalidField, orRefuse } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import type { ModuleIntegrationCode } from "@/core/records/moduleIntegrations";
import { addMonths } from "@/core/values/addMonths";
import { subtractAmounts } from "@/core/values/amounts";
import {
  type AccountingEntryLine,
  type EntryInput,
  emptyEntryLine,
  entryInputSchema,
} from "@/modules/comptabilite/records/entry";
import { type JournalCategory, journalCategoryOptions } from "@/modules/comptabilite/records/journal";
import type { AccountingPartnerType } from "@/modules/comptabilite/records/partner";
import type { PostingEvent } from "@/modules/comptabilite/records/postingRule";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import { applyPostingRules } from "../parametres/applyPostingRules";
import { activateDueVersion } from "../parametres/configuration";
import { accountFor, fiscalYearOn } from "./accounts";
import { isPosted } from "./balances";
import { entries, type StoredAccountingPartner, validationRequests } from "./collections";
import type { AccountRole } from "./defaultChart";
import { addEntry, book, reverseEntry } from "./entries";
import { initializeBooks } from "./initialization";
import { journalsInOrder } from "./journals";
import { accountingPartnerFor } from "./partners";
import { ensurePeriod, firstOpenDate, followUpDate, isFarAhead } from "./periods";
import { baseCurrencyOf, storedSettings } from "./settings";

export type OperationSource = { sourceModule: string; sourceEntityType: string; sourceEntityId: number };

/** `account` is a role of the default chart, or an account’s id. A negative amount goes to the other side. */
export type OperationLine = { account: AccountRole | number } & Partial<
  Pick<
    AccountingEntryLine,
    "debit" | "credit" | "label" | "productId" | "taxId" | "dueDate" | "reconciliationReference" | "analyticAllocations"
  >
>;

/** Something that happened in another module, in the workspace’s currency. */
export type Operation = {
  integration: ModuleIntegrationCode;
  source: OperationSource;
  journal: JournalCategory;
  /** YYYY-MM-DD. */
  date: string;
  reference: string | null;
  description: string;
  /** A business partner, and what it is in this operation. */
  partner?: { partenaireId: number; type: AccountingPartnerType };
  lines: OperationLine[];
  /** It completes an operation that is in the books: it is booked even if the integration has been switched off since. */
  isFollowUp?: boolean;
  /** What the posting rules see of it. A rule that matches replaces `journal` and `lines`. */
  event?: PostingEvent;
};

/**
 * The one way in which another module writes into the books: one balanced entry that links back to its source. Null
 * when the integration is off or all amounts are 0. The entry is posted at once, or left as a draft where automatic
 * posting is switched off.
 */
export const postOperation = (own: Own, operation: Operation) => {
  if (!operation.isFollowUp && !isIntegrationActive(own, operation.integration)) return null;
  initializeBooks(own);
  activateDueVersion(own);
  const { source, date, reference, description } = operation;
  if (isFarAhead(own, date)) throw invalidField("date", "Cette date est dans plus d’un an : vérifiez l’année.");
  const ruled = followPostingRules(own, operation);
  const moving = (ruled ?? operation).lines.filter(({ debit = 0, credit = 0 }) => debit !== credit);
  if (moving.length === 0) return null;

  const partner =
    operation.partner && accountingPartnerFor(own, operation.partner.partenaireId, operation.partner.type);
  const accountingDate = openDateFor(own, operation);
  const input = parseInput(entryInputSchema, {
    journalId: (ruled ?? journalFor(own, operation.journal)).journalId,
    entryDate: date,
    accountingDate,
    reference,
    description,
    partnerId: partner?.partnerId ?? null,
    lines: moving.map((line) => toEntryLine(own, { label: description, ...line }, partner)),
    metadata: {},
  } satisfies EntryInput);
  ensurePeriod(own, accountingDate);
  const entry = addEntry(own, input, source);
  return storedSettings(own).automaticPostingEnabled ? book(own, entry) : entry;
};

/** In the first months of a year, the last one is still being settled. */
const monthsToDeclare = 3;

/**
 * Takes an operation out of the books, also when its integration has been switched off since. A posted entry is
 * reversed on its own date, or `today` once that one is closed; an unposted one is removed. A fiscal year that ended
 * months ago has been declared: it changes only when the operation comes back to it corrected, on the day `returnsOn`.
 * While that day is still unknown, which is null, the year keeps its entry.
 */
export const cancelOperation = (own: Own, source: OperationSource, today: string, returnsOn?: string | null) => {
  const yearOf = (date: string) => fiscalYearOn(own, date).startDate;
  for (const entry of own(entries).where({ ...source, reversedEntryId: null })) {
    const { entryId, entryNumber } = entry;
    if (entry.status === "posted") {
      const isDeclared = yearOf(entry.accountingDate) < yearOf(`${addMonths(today.slice(0, 7), -monthsToDeclare)}-01`);
      if (isDeclared && returnsOn === null) continue;
      const isCorrected = returnsOn && yearOf(returnsOn) === yearOf(entry.accountingDate);
      const accountingDate = followUpDate(own, isDeclared && !isCorrected ? today : entry.accountingDate, today);
      reverseEntry(own, entry, { accountingDate, description: `Contrepassation de ${entryNumber}` });
    } else if (!isPosted(entry)) {
      for (const { requestId } of own(validationRequests).where({ entryId })) own(validationRequests).remove(requestId);
      own(entries).remove(entryId);
    }
  }
};

/**
 * The operation’s own date or, when that one is closed, the first open day. One whose entry was reversed on a later day
 * returns no earlier than that, also under another date, so that it never counts twice.
 */
const openDateFor = (own: Own, { source, date }: Operation) => {
  const reversal = own(entries)
    .where({ ...source })
    .findLast(
      ({ reversedEntryId, accountingDate }) =>
        reversedEntryId !== null && accountingDate > own(entries).require(reversedEntryId).accountingDate,
    );
  const leftOn = reversal?.accountingDate ?? date;
  return firstOpenDate(own, leftOn > date ? leftOn : date);
};

/** What a partner owes keeps its due date and its reference under a rule, or its payments would no longer settle it. */
const followPostingRules = (own: Own, { event, date, lines }: Operation) => {
  const applied = event && applyPostingRules(own, event, date);
  if (!applied) return null;
  const { dueDate = null, reconciliationReference = null } = lines.find((line) => line.reconciliationReference) ?? {};
  return {
    journalId: applied.rule.journalId,
    lines: applied.lines.map(({ account: { accountId, accountNature }, label, ...sides }): OperationLine => {
      const isOwed = accountNature === "asset_receivable" || accountNature === "liability_payable";
      return {
        account: accountId,
        ...sides,
        ...(label && { label }),
        ...(isOwed && { dueDate, reconciliationReference }),
      };
    }),
  };
};

/** The first active journal of the category, else that of the miscellaneous operations. */
const journalFor = (own: Own, category: JournalCategory) => {
  const first = (wanted: JournalCategory) =>
    journalsInOrder(own).find(({ active, journalCategory }) => active && journalCategory === wanted);
  const label = journalCategoryOptions.find(({ value }) => value === category)?.label;
  const message = `La comptabilité n’a aucun journal « ${label} » actif pour enregistrer cette opération.`;
  return orRefuse(first(category) ?? first("general"), message, "invalidState", 409);
};

const toEntryLine = (
  own: Own,
  { account, debit = 0, credit = 0, ...details }: OperationLine,
  partner: StoredAccountingPartner | undefined,
): AccountingEntryLine => {
  const balance = subtractAmounts(debit, credit);
  return {
    ...emptyEntryLine(baseCurrencyOf(own)),
    ...details,
    accountId: accountIdOf(own, account, partner),
    partnerId: partner?.partnerId ?? null,
    debit: Math.max(0, balance),
    credit: Math.max(0, -balance),
  };
};

/** A partner may have accounts of its own. */
const accountIdOf = (own: Own, account: AccountRole | number, partner: StoredAccountingPartner | undefined) => {
  if (typeof account === "number") return account;
  if (account === "customers" && partner?.receivableAccountId) return partner.receivableAccountId;
  if (account === "suppliers" && partner?.payableAccountId) return partner.payableAccountId;
  return accountFor(own, account).accountId;
};
