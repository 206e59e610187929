/*
 * Searches the catalogue for the text, group and scope held in the address, and shows matching
 * people, works, and titles that only the film database knows. Controls do not keep state of their
 * own: they replace the address, and the new values form a new query key. Works gather over all
 * loaded pages, whereas the total and the outside candidates come from the first page.
 */
import { SearchX } from "lucide-react";
import {
  useWorkspaceParams,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { QueryView } from "@/ui/data/QueryView";
import { EndlessEnd, useEndlessEspaceQuery } from "@/ui/data/useEndlessEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { countResults, useAnnouncedResults } from "@/ui/feedback/useAnnouncedResults";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { CanonicalCatalogueCard } from "../catalogue/CanonicalCatalogueCard";
import { GroupeFilter } from "../catalogue/GroupeButtons";
import { MediathequeSearchBar } from "../catalogue/MediathequeSearchBar";
import { mergeWorks } from "../catalogue/mergeWorks";
import { WorkGrid, WorkGridSkeleton } from "../catalogue/WorkGrid";
import { catalogueDetailPath } from "../catalogueRoutes";
import { catalogueApi } from "../mediathequesApi";
import { type MediathequeGroupe, mediathequeGroupes, referenceKey, type TmdbCandidate } from "../records/catalogue";
import { catalogueSearchPath } from "./catalogueSearchPath";
import { MatchingPeople, useMatchingPeople } from "./MatchingPeople";
import { MissingWorks } from "./MissingWorks";

const CatalogueSearchPage = () => {
  // Used with `replace`, so that successive searches and filters do not each leave an entry in the
  // browser's history.
  const router = useWorkspaceRouter();
  // The search stands in the address, so that coming back from a work finds the same results.
  const text = useWorkspaceParams().query?.trim() ?? "";
  const params = useWorkspaceSearchParams();
  // Set by choosing a person below, and kept when the group changes. Submitting a new text drops
  // it.
  const localOnly = params.get("local") === "1";
  // Looking the value up in the known groups turns an unknown one in the address into null, which
  // means no filter.
  const groupe = mediathequeGroupes.find((name) => name === params.get("groupe")) ?? null;

  // Everything that changes the results must be in the key, or two searches would share an answer.
  // Pages count from 1: after page 2 of 3 comes 3, and after page 3 null ends the list.
  const pages = useEndlessEspaceQuery(
    ["mediatheques", "search", text, groupe, localOnly],
    (page: number | null) => catalogueApi.search({ q: text, page: page ?? 1, groupe, localOnly }),
    ({ page, totalPages }) => (page < totalPages ? page + 1 : null),
    { refreshOn: ["mediathequeCatalogueChanged"] },
  );
  const people = useMatchingPeople(text);
  // Both are undefined until the first answer. The last page is read for `enrichmentStatus`, so
  // the notice about unavailable discovery follows the latest answer.
  const [firstPage, lastPage] = [pages.data?.pages[0], pages.data?.pages.at(-1)];
  // With a group chosen, candidates of type "movie" stay only under "film" and the others only
  // under "serie"; a group such as "manga" leaves none.
  const candidates = candidatesOf(firstPage?.externalItems, groupe);
  // Cards and skeleton take the inline form for a text search, and the ordinary grid when browsing
  // without text.
  const isInline = text !== "";
  // A total of 12 with 3 candidates is announced as 15 results. The line under the grid counts
  // differently: it sets the works shown against the first page's total, without candidates.
  const count = countResults((firstPage?.total ?? 0) + candidates.length);
  // With the text, or a new search that finds as many would be silent.
  useAnnouncedResults(firstPage ? `${count} pour « ${text} »` : null, isInline);

  // Submitting the same text after an error refetches, because replacing the address with the same
  // search would change nothing. A work that does not say whether it is available counts as
  // available. The empty state needs both works and candidates to be absent.
  return (
    <PageHeader
      titre="Catalogue"
      infos="Découvrez les films et séries du catalogue. Le badge indique leur disponibilité dans votre espace."
    >
      <div className="grid gap-4">
        <MediathequeSearchBar
          search={text}
          onSearch={(submitted) =>
            pages.error && submitted === text
              ? pages.refetch()
              : router.replace(catalogueSearchPath(submitted, { groupe }))
          }
        />
        <GroupeFilter
          value={groupe}
          onChange={(chosen) => router.replace(catalogueSearchPath(text, { groupe: chosen, localOnly }))}
        />
        {lastPage?.enrichmentStatus === "unavailable" && (
          <p role="status" className="text-muted">
            La découverte de nouveaux titres est momentanément indisponible. Les fiches Brevantil restent consultables.
          </p>
        )}
        <MatchingPeople
          people={people.data?.items ?? []}
          onChoose={(nom) => router.replace(catalogueSearchPath(nom, { localOnly: true }))}
        />
        <QueryView
          // The people stand above the works, and would push them down if they came later.
          query={{
            ...pages,
            data: pages.data && mergeWorks(pages.data.pages),
            isLoading: pages.isLoading || people.isLoading,
          }}
          loading="Chargement du catalogue"
          skeleton={<WorkGridSkeleton inline={isInline} />}
          failure="Le catalogue est inaccessible."
        >
          {(works) => (
            <>
              {works.length > 0 && (
                <WorkGrid inline={isInline}>
                  {works.map((work) => (
                    <CanonicalCatalogueCard
                      key={referenceKey(work)}
                      item={work}
                      inline={isInline}
                      availableInSpace={work.availableInSpace ?? true}
                      href={catalogueDetailPath(work)}
                    />
                  ))}
                </WorkGrid>
              )}
              {candidates.length > 0 && <MissingWorks candidates={candidates} />}
              {works.length + candidates.length === 0 && (
                <EmptyState
                  icon={SearchX}
                  titre="Aucun titre trouvé"
                  text="Essayez un titre original, un genre, un acteur ou une autre catégorie."
                />
              )}
              <EndlessEnd query={pages} loading="Chargement de la suite du catalogue" />
              {firstPage && firstPage.total > 0 && (
                <p className="text-muted text-sm">
                  {works.length > 1 ? `${works.length} contenus affichés` : `${works.length} contenu affiché`} sur{" "}
                  {firstPage.total}.
                </p>
              )}
            </>
          )}
        </QueryView>
      </div>
    </PageHeader>
  );
};

/** The film database knows films and series only. */
const candidatesOf = (candidates: TmdbCandidate[] = [], groupe: MediathequeGroupe | null) =>
  groupe === null
    ? candidates
    : candidates.filter(({ entityType }) => groupe === (entityType === "movie" ? "film" : "serie"));

export default CatalogueSearchPage;
