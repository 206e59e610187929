import { Plus } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { useAccountingEntries } from "../accountingQueries";
import {
  type AccountingEntrySummary,
  entryStatusWords,
  sourceModuleWords,
  validationStatusWords,
} from "../records/entry";
import { EntryLink, entryColumns } from "./entryColumns";

const columns: FtTableColumn<AccountingEntrySummary>[] = [
  {
    ...entryColumns.number,
    render: ({ entryId, entryNumber }) => <EntryLink entryId={entryId}>{entryNumber ?? "Brouillon"}</EntryLink>,
  },
  entryColumns.date,
  entryColumns.description,
  entryColumns.debit,
  entryColumns.credit,
  entryColumns.status,
  {
    key: "validation",
    header: "Validation",
    render: ({ status, validationStatus }) => {
      // On a card it would stand beside the same word.
      const isRepeated = wordOf(validationStatusWords, validationStatus) === wordOf(entryStatusWords, status);
      return (
        <span className={isRepeated ? "compact:hidden" : undefined}>
          <StatusWord words={validationStatusWords} value={validationStatus} />
        </span>
      );
    },
  },
];

const AccountingEntriesPage = () => {
  const entries = useAccountingEntries();
  useToastFeedback({ error: entries.error?.message });
  const { search, setSearch } = useListState({ inUrl: true });
  const found = searchRows(entries.data ?? [], search, (entry) => [
    entry.entryNumber,
    entry.reference,
    entry.description,
    wordOf(entryStatusWords, entry.status),
    entry.sourceModule && wordOf(sourceModuleWords, entry.sourceModule),
  ]);

  const newLink = (
    <WorkspaceLink href="/espace/comptabilite/entries/new" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      <ShortLabel>Nouvelle écriture</ShortLabel>
    </WorkspaceLink>
  );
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
        {found.length > 0 && (
          <div className="@container/list">
            <FtTable rows={found} columns={columns} getRowKey={({ entryId }) => entryId} />
          </div>
        )}
        {found.length === 0 && (entries.isLoading ? <ListSkeleton /> : <EmptyState action={newLink} />)}
      </div>
    </PageHeader>
  );
};

export default AccountingEntriesPage;
