import { BookOpen, Plus } from "lucide-react";
import { memo, useDeferredValue } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useAccountingEntries } from "../accountingQueries";
import {
  type AccountingEntrySummary,
  entryTitle,
  shownStatusOf,
  shownStatusWords,
  sourceModuleWords,
} from "../records/entry";
import { entryColumns } from "./entryColumns";

const columns: FtTableColumn<AccountingEntrySummary>[] = [
  entryColumns.number,
  entryColumns.date,
  entryColumns.description,
  entryColumns.debit,
  entryColumns.credit,
  entryColumns.status,
];

/** An amount is one word, also where it is typed as it is shown: "20 000". */
const joinThousands = (search: string) => search.replace(/(?<=\d)\s(?=\d{3}(?!\d))/g, "");

const findEntries = (entries: AccountingEntrySummary[], search: string) =>
  searchRows(entries, joinThousands(search), (entry) => [
    entryTitle(entry),
    entry.reference,
    entry.description,
    wordOf(shownStatusWords, shownStatusOf(entry)),
    entry.sourceModule && wordOf(sourceModuleWords, entry.sourceModule),
    entry.partnerName,
    String(entry.totalDebit).replace(".", ","),
  ]);

const newLink = (
  <WorkspaceLink href="/espace/comptabilite/entries/new" className="btn-principal">
    <Plus size={20} strokeWidth={1.75} aria-hidden />
    <ShortLabel>Nouvelle écriture</ShortLabel>
  </WorkspaceLink>
);

/** Memoized: among the entries of ten years, a search takes longer than a key may. */
const EntryList = memo(({ entries, search }: { entries: AccountingEntrySummary[]; search: string }) => {
  const found = findEntries(entries, search);
  if (found.length === 0)
    return (
      <EmptyState
        isSearch={Boolean(search)}
        icon={BookOpen}
        titre="Aucune écriture"
        text="Saisissez une écriture pour l’enregistrer dans un journal."
      />
    );
  return (
    <div className="@container/list">
      <FtTable rows={found} columns={columns} getRowKey={({ entryId }) => entryId} />
    </div>
  );
});

const AccountingEntriesPage = () => {
  const entries = useAccountingEntries();
  const { search, setSearch } = useListState({ inUrl: true });
  const shownSearch = useDeferredValue(search);

  return (
    <PageHeader
      titre="Écritures comptables"
      infos="Consultez les opérations enregistrées dans vos journaux."
      action={newLink}
    >
      <div className="flex flex-col gap-4">
        <SmartInput
          placeholder="N°, référence, description, source ou statut"
          value={search}
          onSearchChange={setSearch}
        />
        <QueryView query={entries} loading="Chargement des écritures comptables">
          {(rows) => <EntryList entries={rows} search={shownSearch} />}
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default AccountingEntriesPage;
