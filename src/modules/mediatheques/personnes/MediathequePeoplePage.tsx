/*
 * Lists the people of the catalogue as cards, with a search by name and further pages loaded on
 * demand. The search text lives in the address and is part of the query key, so submitting another
 * name moves to another list. The pages received are flattened into one array, which feeds both
 * the grid and the announced count.
 */
import { UsersRound } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { EndlessEnd, useEndlessEspaceQuery } from "@/ui/data/useEndlessEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { countResults, useAnnouncedResults } from "@/ui/feedback/useAnnouncedResults";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { MediathequeSearchBar } from "../catalogue/MediathequeSearchBar";
import { WorkGrid, WorkGridSkeleton } from "../catalogue/WorkGrid";
import { catalogueApi } from "../mediathequesApi";
import type { MediathequePersonSummary } from "../records/people";
import { PersonPhoto } from "./PersonPhoto";

/**
 * A failed load is told by a toast and by a retry button in the empty state. That is why
 * `QueryView` gets the query with its error set to null: people already loaded stay on screen when
 * a later page fails.
 */
const MediathequePeoplePage = () => {
  // In the address, so that coming back from a profile finds the same list.
  const { filter, setFilters } = useListState<"query">({ inUrl: true });
  const search = filter("query");
  // Asks for 30 people at a time. The `nextCursor` of one answer is handed to the next call, and
  // the first call has no cursor.
  const people = useEndlessEspaceQuery(
    ["mediatheques", "people", search],
    (cursor: string | null) => catalogueApi.people(search, 30, cursor),
    ({ nextCursor }) => nextCursor,
  );
  // Before the first answer this is an empty array rather than undefined, so the code below needs
  // no check.
  const found = people.data?.pages.flatMap(({ items }) => items) ?? [];
  // The total is not known, only what is loaded: with 30 people and another page to come, the
  // count is preceded by "Plus de ". An empty list passes null here.
  useAnnouncedResults(found.length > 0 ? `${people.hasNextPage ? "Plus de " : ""}${countResults(found.length)}` : null);
  useToastFeedback({
    error: people.error && getErrorMessage(people.error, "Les personnes n’ont pas pu être chargées."),
  });

  return (
    <PageHeader titre="Acteurs et artistes" infos="Retrouvez les artistes et consultez leurs profils, rôles et œuvres.">
      <div className="grid gap-4">
        <MediathequeSearchBar
          label="Rechercher une personne"
          placeholder="Nom de la personne"
          search={search}
          onSearch={(query) => setFilters({ query })}
        />
        <QueryView
          query={{ ...people, error: null, data: found }}
          loading="Chargement des personnes"
          skeleton={<WorkGridSkeleton />}
          empty={
            <EmptyState
              isSearch={Boolean(search) && !people.error}
              icon={UsersRound}
              titre="Aucune personne"
              text="Les personnes apparaissent après enrichissement des fiches du catalogue."
              action={people.error && <Button onClick={() => people.refetch()}>Réessayer</Button>}
            />
          }
        >
          {(persons) => (
            <div>
              <WorkGrid>
                {persons.map((person) => (
                  <PersonCard key={person.acteurId} person={person} />
                ))}
              </WorkGrid>
              <EndlessEnd query={people} loading="Chargement de la suite" />
            </div>
          )}
        </QueryView>
      </div>
    </PageHeader>
  );
};

/**
 * French keeps the singular for 0 as well as 1, hence `count > 1`. The photo is decorative because
 * the name follows it inside the same link.
 */
const PersonCard = ({ person }: { person: MediathequePersonSummary }) => (
  <WorkspaceLink
    href={`/espace/mediatheques/acteurs/detail/${person.acteurId}`}
    className="overflow-clip rounded-card border border-line bg-surface transition-transform hover:-translate-y-0.5"
  >
    <PersonPhoto person={person} decorative className="aspect-2/3 text-5xl" />
    <span className="block p-3">
      <strong className="wrap-anywhere line-clamp-2 font-semibold">{person.nom}</strong>
      <span className="text-muted text-sm">
        {person.count > 1 ? `${person.count} œuvres liées` : `${person.count} œuvre liée`}
      </span>
    </span>
  </WorkspaceLink>
);

export default MediathequePeoplePage;
