import { useRef } from "react";
import { Button } from "@/ui/buttons/Button";
import { Pager } from "@/ui/data/Pager";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { type LiveQueryOptions, useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { countResults, useAnnouncedResults } from "@/ui/feedback/useAnnouncedResults";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { GroupeButtons } from "../catalogue/GroupeButtons";
import { HeldWorks } from "../catalogue/HeldWorks";
import { LatestWorksGrid } from "../catalogue/LatestWorksGrid";
import { MediathequeSearchBar } from "../catalogue/MediathequeSearchBar";
import { useShownGroupe } from "../catalogue/useShownGroupe";
import { WorkGrid, WorkGridSkeleton, WorkRow, WorksSkeleton } from "../catalogue/WorkGrid";
import { readerWorkPath } from "../catalogueRoutes";
import { mediathequeReaderClient } from "../mediathequeReaderClient";
import type { ReaderDiscoverResult } from "../records/requests";
import { PrivateCatalogue } from "./PrivateCatalogue";

const refreshOn: LiveQueryOptions["refreshOn"] = ["mediathequeCatalogueChanged"];

/** What the library holds. The search stands in the address, so that coming back from a work finds the same results. */
const PrivateCatalogueHomePage = () => {
  const list = useListState<"titre">({ inUrl: true });
  const search = list.filter("titre");
  return (
    <PrivateCatalogue infos="Explorez les contenus disponibles dans cette médiathèque." backHref={false}>
      <section className="grid gap-3">
        <SectionHeader
          titre="Bienvenue dans la médiathèque"
          infos="Retrouvez films, séries, animés, dramas, mangas et dessins animés dans cette médiathèque."
          repeatsPageTitle
        />
        <MediathequeSearchBar search={search} onSearch={(titre) => titre && list.setFilters({ titre })} />
      </section>
      {search ? (
        <SearchResults
          search={search}
          page={list.page}
          onPageChange={list.setPage}
          onClose={() => list.setFilters({ titre: "" })}
        />
      ) : (
        <>
          <Recommendations />
          <LatestWorks />
        </>
      )}
    </PrivateCatalogue>
  );
};

const Recommendations = () => {
  const works = useLiveQuery(["mediatheques", "lecture", "recommandations"], mediathequeReaderClient.recommendations, {
    staleTime: 60_000,
    refreshOn,
  });
  if (works.data?.length === 0 || works.isError) return null;
  return (
    <section className="grid gap-3">
      <SectionHeader titre="Recommandations pour vous" infos="" />
      <WorkRow>{works.data ? <HeldWorks works={works.data} pathOf={readerWorkPath} /> : <WorksSkeleton />}</WorkRow>
    </section>
  );
};

const LatestWorks = () => {
  const [groupe, setGroupe] = useShownGroupe();
  const works = useLiveQuery(
    ["mediatheques", "lecture", "recents", groupe],
    () => mediathequeReaderClient.recent(groupe),
    { staleTime: 5 * 60_000, refreshOn },
  );
  return (
    <section className="grid gap-3">
      <SectionHeader titre="Nouveautés du catalogue" infos="" />
      <GroupeButtons value={groupe} onChange={setGroupe} />
      <LatestWorksGrid query={works} pathOf={readerWorkPath} />
    </section>
  );
};

/** The answer counts the pages, and no works. */
const describePage = (page: number, { items, totalPages }: ReaderDiscoverResult) =>
  totalPages > 1 ? `Page ${page} sur ${totalPages} des résultats` : countResults(items.length);

type SearchResultsProps = { search: string; page: number; onPageChange: (page: number) => void; onClose: () => void };

const SearchResults = ({ search, page, onPageChange, onClose }: SearchResultsProps) => {
  const results = useLiveQuery(
    ["mediatheques", "lecture", "recherche", search, page],
    () => mediathequeReaderClient.discover({ mode: "search", query: search, groupe: null, year: null, page }),
    { keepPrevious: true, refreshOn },
  );
  const found = results.isPlaceholderData ? undefined : results.data;
  useAnnouncedResults(found ? `${describePage(page, found)} pour « ${search} »` : null, true);
  const section = useRef<HTMLElement>(null);
  const openPage = (next: number) => {
    onPageChange(next);
    section.current?.scrollIntoView();
  };
  return (
    <section ref={section} className="grid gap-3">
      <SectionHeader
        titre="Résultats de recherche"
        infos=""
        action={<Button onClick={onClose}>Voir les nouveautés</Button>}
      />
      <QueryView
        query={results}
        loading="Recherche en cours"
        skeleton={<WorkGridSkeleton />}
        failure="La médiathèque est temporairement inaccessible."
      >
        {({ items, totalPages }) =>
          items.length === 0 ? (
            <EmptyState
              titre="Aucun contenu trouvé"
              text="Aucun contenu de cette médiathèque ne correspond à votre recherche."
            />
          ) : (
            <>
              <WorkGrid>
                <HeldWorks works={items} pathOf={readerWorkPath} />
              </WorkGrid>
              {totalPages > 1 && (
                <Pager
                  label="Pagination des résultats"
                  previousLabel="Précédente"
                  nextLabel="Suivante"
                  summary={`${page} / ${totalPages}`}
                  page={page}
                  pageSize={items.length}
                  rowCount={items.length}
                  hasNext={page < totalPages}
                  onPageChange={openPage}
                />
              )}
            </>
          )
        }
      </QueryView>
    </section>
  );
};

export default PrivateCatalogueHomePage;
