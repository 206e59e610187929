import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { queryNumber } from "@platform/core/http/inputs";
import { pageOf } from "@platform/core/http/paging";
import type { Own } from "@platform/core/own";
import { invalidField, Refusal } from "@platform/core/refusal";
import type { EspaceCaller } from "@platform/core/scopes";
import * as v from "valibot";
import { calendarDate, parseInput } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import { entryStatuses, entryTitle } from "@/modules/comptabilite/records/entry";
import {
  type JournalEntriesPage,
  journalDraftSchema,
  journalSequenceSchema,
} from "@/modules/comptabilite/records/journal";
import { activeUseCount, journalDeactivationHint } from "@/modules/comptabilite/records/journalSummaries";
import { entries, journals, type StoredJournal } from "../books/collections";
import { latestFirst, toEntrySummary } from "../books/entries";
import { toJournal } from "../books/journals";
import { mayConfigure, mayRead } from "../scopes";

type Context = RouteContext & EspaceCaller;

const entriesQuery = v.object({
  search: v.optional(v.string()),
  status: v.optional(v.picklist(entryStatuses, "Le statut d’écriture est invalide.")),
  periodId: v.optional(queryNumber),
  startDate: v.optional(calendarDate),
  endDate: v.optional(calendarDate),
});

export const journalRoutes: Area = ({ get, post, patch }) => {
  post("/api/comptabilite/journals", mayConfigure, (context) => {
    const draft = parseInput(journalDraftSchema, context.body);
    refuseTakenCode(context.own, draft.code);
    return audited(context, "Journal créé", context.own(journals).add({ ...draft, sequenceCounters: [] }));
  });

  patch("/api/comptabilite/journals/:id", mayConfigure, (context) => {
    const { own, body } = context;
    const journal = toJournal(own, requireJournal(context));
    const draft = parseInput(journalDraftSchema, body);
    refuseTakenCode(own, draft.code, journal.journalId);
    if (journal.active && !draft.active && activeUseCount(journal) > 0)
      throw new Refusal(409, "invalidState", journalDeactivationHint(journal));
    return audited(context, "Journal modifié", own(journals).change(journal.journalId, draft));
  });

  patch("/api/comptabilite/journals/:id/sequence", mayConfigure, (context) => {
    const { journalId } = requireJournal(context);
    const journal = context.own(journals).change(journalId, parseInput(journalSequenceSchema, context.body));
    return audited(context, "Numérotation du journal modifiée", journal);
  });

  get("/api/comptabilite/journals/:id/entries", mayRead, (context): JournalEntriesPage => {
    const { own, query } = context;
    const { journalId } = requireJournal(context);
    const { search, status, periodId, startDate, endDate } = parseInput(entriesQuery, query);
    const filtered = own(entries)
      .where({ journalId, ...(status && { status }), ...(periodId !== undefined && { periodId }) })
      .filter(({ accountingDate: date }) => (!startDate || date >= startDate) && (!endDate || date <= endDate))
      .sort(latestFirst);
    const found = searchRows(filtered, search, (entry) => [entryTitle(entry), entry.reference, entry.description]);
    const { items, total, offset } = pageOf(found, query, 25);
    return { items: items.map((entry) => toEntrySummary(own, entry)), total, offset };
  });
};

const requireJournal = ({ own, params }: Context) => own(journals).require(params.id, "Ce journal n’existe pas.");

const refuseTakenCode = (own: Own, code: string, ownerId?: number) => {
  const holder = own(journals).find((other) => other.code.toLowerCase() === code.toLowerCase());
  if (holder && holder.journalId !== ownerId) throw invalidField("code", "Un autre journal porte déjà ce code.");
};

/** Writes the action into the workspace’s history, and answers with the journal. */
const audited = (context: Context, action: string, journal: StoredJournal) => {
  recordAudit(context, { action, entityType: "journal", entityId: journal.journalId, codeModule: "comptabilite" });
  return toJournal(context.own, journal);
};
