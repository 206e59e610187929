/*
 * Shows one journal's entries, page by page, with a search and filters on status and period. The
 * journal id comes from the route; search, filters and page number come from the list state kept
 * in the URL, and together they form the parameters of the entries query. Journal, periods and
 * entries load separately, so the frame, the filters and the title can appear before the rows.
 * Adding an entry is offered only for an active journal.
 */
import { Plus } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { parseId } from "@/core/records/parseId";
import { countOf } from "@/core/values/countOf";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { Pager } from "@/ui/data/Pager";
import { RefreshButton } from "@/ui/data/RefreshButton";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { FtTable } from "@/ui/table/FtTable";
import { useAccountingPeriods, useJournalEntries } from "../accountingQueries";
import { entryColumns } from "../ecritures/entryColumns";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { codeAndName } from "../frame/codeAndName";
import { useAccountingRouteId } from "../frame/useAccountingRouteId";
import { entryStatuses, entryStatusWords } from "../records/entry";
import { useJournal } from "./useJournal";

/**
 * Used for the query's limit, its offset and the pager, which must agree or rows would be skipped
 * or repeated between pages.
 */
const pageSize = 25;
/**
 * The columns appear in the order in which entryColumns declares its keys.
 */
const columns = Object.values(entryColumns);

/**
 * The empty value stands for "no filter"; it matches no entry status, so the query below receives
 * null for it.
 */
const statusOptions = [{ value: "", label: "Tous les états" }, ...toOptions(entryStatusWords)];

const AccountingJournalDetail = () => {
  // Throws for an id that isn't a positive integer, so the queries below get a usable number.
  const journalId = useAccountingRouteId("journalId");
  // With the state in the URL, a reload or a shared link brings back the same filters. It also
  // means that their values are text that anyone can have typed.
  const list = useListState<"status" | "periodId">({ inUrl: true });
  const { journal, journals } = useJournal(journalId);
  const periods = useAccountingPeriods();
  // The query follows the debounced text, while the input shows each keystroke at once. Looking
  // the status up in entryStatuses turns an unknown word from the URL into null instead of sending
  // it. The period filter is text, hence parseId. The offset counts rows from zero: page 1 gives
  // 0, page 3 gives (3 - 1) * 25 = 50. The dates stay null because this page has no date filter.
  const entries = useJournalEntries(journalId, {
    search: list.debouncedSearch || null,
    status: entryStatuses.find((status) => status === list.filter("status")) ?? null,
    periodId: parseId(list.filter("periodId")),
    startDate: null,
    endDate: null,
    limit: pageSize,
    offset: (list.page - 1) * pageSize,
  });
  // One list for the refresh button, the loading sign and the error. If several fail, the error
  // shown is the first in this order: journal, periods, entries.
  const queries = [journals, periods, entries];
  // Until the periods arrive, or if they fail, the select offers only "Toutes les périodes".
  const periodOptions = (periods.data ?? []).map(({ periodId, name }) => ({ value: periodId, label: name }));
  // Undefined until the entries have answered; the table, the count and the pager then stay out
  // together, so that no "empty" message shows too early.
  const page = entries.data;

  // The title falls back to "Journal" while the journal is unknown. The link to a new entry
  // carries the journal id, and is absent until the journal is loaded and known to be active. On
  // an empty page, isSearch tells "nothing matches" from "nothing here yet". The count shows the
  // total over all pages, whereas rowCount is that of this page.
  return (
    <AccountingWorkspace
      title={journal ? codeAndName(journal) : "Journal"}
      description="Recherchez, consultez et ajoutez des écritures dans ce journal."
      loading={queries.some(({ isFetching }) => isFetching)}
      error={queries.find(({ error }) => error)?.error}
      actions={
        <>
          <RefreshButton queries={queries} />
          {journal?.active && (
            <WorkspaceLink href={`/espace/comptabilite/entries/new?journalId=${journalId}`} className="btn-principal">
              <Plus size={20} strokeWidth={1.75} aria-hidden />
              <ShortLabel>Nouvelle écriture</ShortLabel>
            </WorkspaceLink>
          )}
        </>
      }
      filters={
        <>
          <div className="min-w-0 grow-3 basis-72">
            <SmartInput
              placeholder="N°, référence ou description"
              value={list.search}
              onSearchChange={list.setSearch}
            />
          </div>
          <div className="flex min-w-0 grow basis-96 gap-3">
            <Select
              label="État"
              status=""
              options={statusOptions}
              value={list.filter("status")}
              onChange={(status) => list.setFilters({ status })}
            />
            <Select
              label="Période"
              status=""
              options={[{ value: "", label: "Toutes les périodes" }, ...periodOptions]}
              value={list.filter("periodId")}
              onChange={(periodId) => list.setFilters({ periodId })}
            />
          </div>
        </>
      }
    >
      {page && (
        <>
          {page.items.length === 0 ? (
            <EmptyState isSearch={Boolean(list.search || list.filter("status") || list.filter("periodId"))} />
          ) : (
            <FtTable rows={page.items} columns={columns} getRowKey={({ entryId }) => entryId} />
          )}
          <p role="status" className="text-muted tabular-nums">
            {countOf(page.total, "écriture")}
          </p>
          <Pager
            page={list.page}
            pageSize={pageSize}
            rowCount={page.items.length}
            total={page.total}
            onPageChange={list.setPage}
          />
        </>
      )}
    </AccountingWorkspace>
  );
};

export default AccountingJournalDetail;
