/*
 * Lists the works of one category, page after page as the end of the list comes into view. The
 * address gives the classification and the key within it; a valid key starts the query, whose
 * pages are merged into one list for the grid. `EndlessEnd` receives the query itself, not the
 * merged list, because it deals with the next page.
 */
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { countryName } from "@/core/values/countryName";
import { wordOf } from "@/core/values/words";
import { QueryView } from "@/ui/data/QueryView";
import { EndlessEnd, useEndlessEspaceQuery } from "@/ui/data/useEndlessEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { HeldWorks } from "../catalogue/HeldWorks";
import { mergeWorks } from "../catalogue/mergeWorks";
import { WorkGrid, WorkGridSkeleton } from "../catalogue/WorkGrid";
import { catalogueApi } from "../mediathequesApi";
import { type ClassificationKind, groupeWords } from "../records/catalogue";
import { useClassification } from "./useClassification";

const unavailable = {
  titre: "Contenus indisponibles",
  text: "Impossible de retrouver cette classification dans la médiathèque.",
};

/**
 * Groups and countries are looked up to get a readable name; for the other kinds the key is itself
 * the name shown.
 */
const nameOf = (kind: ClassificationKind, key: string) => {
  if (kind === "groupes") return wordOf(groupeWords, key);
  return kind === "pays" ? countryName(key) : key;
};

const ClassificationWorksPage = () => {
  const { kind, works: texts } = useClassification();
  const key = useWorkspaceParams()[texts.param] ?? "";
  // Trimming serves this check alone: the request carries the key as it stands in the address.
  const isValid = key.trim() !== "" && key.length <= 500;
  // An invalid key gives null instead of a fetcher, so nothing is requested. A null page number
  // stands for the first page. After page 2 of 3 comes 3; after page 3 of 3 comes null, which ends
  // the list.
  const pages = useEndlessEspaceQuery(
    ["mediatheques", "classification-works", kind, key],
    isValid ? (page: number | null) => catalogueApi.classificationWorks(kind, key, page ?? 1) : null,
    ({ page, totalPages }) => (page < totalPages ? page + 1 : null),
    { staleTime: 5 * 60_000 },
  );

  return (
    <PageHeader titre={isValid ? `${texts.titre} : ${nameOf(kind, key)}` : texts.titre} infos={texts.infos}>
      {isValid ? (
        <QueryView
          query={{ ...pages, data: pages.data && mergeWorks(pages.data.pages) }}
          loading="Chargement des œuvres"
          skeleton={<WorkGridSkeleton />}
          errorTitle={unavailable.titre}
          failure={() => unavailable.text}
          empty={
            <EmptyState titre="Aucune œuvre" text="Aucun contenu de cet espace n’est associé à cette catégorie." />
          }
        >
          {(works) => (
            <>
              <WorkGrid>
                <HeldWorks works={works} />
              </WorkGrid>
              <EndlessEnd query={pages} loading="Chargement de la suite" />
            </>
          )}
        </QueryView>
      ) : (
        <EmptyState {...unavailable} />
      )}
    </PageHeader>
  );
};

export default ClassificationWorksPage;
