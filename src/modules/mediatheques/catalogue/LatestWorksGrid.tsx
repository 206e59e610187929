import type { UseQueryResult } from "@tanstack/react-query";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import type { catalogueDetailPath } from "../catalogueRoutes";
import type { CatalogueItem } from "../records/catalogue";
import { HeldWorks } from "./HeldWorks";
import { WorkGrid, WorkGridSkeleton } from "./WorkGrid";

type LatestWorksGridProps = { query: UseQueryResult<CatalogueItem[]>; pathOf?: typeof catalogueDetailPath };

/** The latest works of one kind, in the staff's catalogue and in a reader's. */
export const LatestWorksGrid = ({ query, pathOf }: LatestWorksGridProps) => (
  <QueryView
    query={query}
    loading="Chargement des nouveautés"
    skeleton={<WorkGridSkeleton />}
    failure="La médiathèque est temporairement inaccessible."
    empty={<EmptyState titre="Aucune nouveauté" text="Aucun contenu n’est encore enregistré dans cette catégorie." />}
  >
    {(works) => (
      <WorkGrid>
        <HeldWorks works={works} pathOf={pathOf} />
      </WorkGrid>
    )}
  </QueryView>
);
