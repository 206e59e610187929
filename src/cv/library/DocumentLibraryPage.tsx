import { Files, Plus } from "lucide-react";
import { useDeferredValue, useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useDownloadCv } from "@/documents/pdf/useDownloadCv";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SkeletonBar } from "@/ui/feedback/ListSkeleton";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { chipsOf } from "@/ui/inputs/search/smartFilters";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { createIntentPath, importIntentPath } from "../home/intentCards";
import { useDownloadNote } from "../preview/useDownloadNote";
import { isLocalDraftId } from "../records/cvId";
import { LibraryCard } from "./LibraryCard";
import { filterLibraryItems } from "./libraryItems";
import { useLibrary } from "./useLibrary";

const typeFilter = {
  id: "documentType",
  label: "Type de document",
  type: "select",
  multiple: true,
  options: [
    { id: "cv", label: "CV", value: "cv" },
    { id: "lettre", label: "Lettres", value: "lettre" },
    { id: "demande", label: "Demandes", value: "demande" },
  ],
};
const documentLibraryFilterGroups = [typeFilter];

const DocumentLibraryPage = () => {
  const { query, remove } = useLibrary();
  const download = useDownloadCv();
  const mayDownload = query.data?.some(({ kind, id }) => kind === "cv" && !isLocalDraftId(id));
  const downloadNote = useDownloadNote(null);
  const { search: typedSearch, setSearch, filter, setFilters } = useListState<"type">({ inUrl: true });
  // Typing never waits for the pages of the documents that a search brings back.
  const search = useDeferredValue(typedSearch);
  /** "cv,lettre" */
  const kinds = filter("type");

  // A PDF is made from the pages in its card, which must stay until the download ends.
  const [applied, setApplied] = useState({ search, kinds });
  if (!download.isDownloading && (applied.search !== search || applied.kinds !== kinds)) setApplied({ search, kinds });
  const shownItems =
    query.data && filterLibraryItems(query.data, applied.search, applied.kinds.split(",").filter(Boolean));

  const createLink = (
    <WorkspaceLink href={createIntentPath} className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      <ShortLabel>Créer un document</ShortLabel>
    </WorkspaceLink>
  );
  return (
    <PageHeader
      titre="Mes documents"
      infos={`Retrouvez vos CV, lettres et demandes d’emploi pour préparer vos candidatures.${mayDownload && downloadNote ? ` ${downloadNote}` : ""}`}
      action={createLink}
      actionApresMenu
    >
      {download.isDownloading && <LoadingBubble label="Génération du PDF" />}
      <div className="mb-4">
        <SmartInput
          placeholder="Rechercher dans mes documents"
          value={typedSearch}
          onSearchChange={setSearch}
          filterGroups={documentLibraryFilterGroups}
          initialFilters={chipsOf(typeFilter, kinds.split(","))}
          onFiltersChange={(filters) => setFilters({ type: filters.map(({ option }) => option.id).join() })}
        />
      </div>
      <QueryView
        query={{ data: shownItems, error: query.error, isLoading: query.isLoading, refetch: query.refetch }}
        loading="Chargement des documents"
        skeleton={<SheetsSkeleton />}
        empty={
          <EmptyState
            isSearch={Boolean(applied.search || applied.kinds)}
            icon={Files}
            titre="Aucun document"
            text="Créez ou importez un CV, une lettre ou une demande d’emploi."
            action={
              <WorkspaceLink href={importIntentPath} className="btn-blanc">
                Importer un document
              </WorkspaceLink>
            }
          />
        }
      >
        {(items) => (
          <CardAccueilGrid variant="thumbnail">
            {items.map((item) => (
              <LibraryCard key={item.key} item={item} download={download} onDelete={() => remove.run(item)} />
            ))}
          </CardAccueilGrid>
        )}
      </QueryView>
    </PageHeader>
  );
};

const SheetsSkeleton = () => (
  <CardAccueilGrid variant="thumbnail">
    {[1, 2, 3, 4].map((rank) => (
      <div key={rank} className="card flex aspect-1/2 flex-col justify-end gap-3">
        <SkeletonBar className="w-1/4" />
        <SkeletonBar className="w-4/5" />
        <SkeletonBar className="w-3/5" />
      </div>
    ))}
  </CardAccueilGrid>
);

export default DocumentLibraryPage;
