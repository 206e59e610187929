/*
 * Offers titles from the film database and asks for one to be added when its card is opened. If
 * the answer already holds a catalogue reference, the reader goes straight to that work; otherwise
 * the card stays disabled and the search is refreshed a few times.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useAction } from "@/ui/data/useAction";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { CanonicalCatalogueCard } from "../catalogue/CanonicalCatalogueCard";
import { WorkGrid } from "../catalogue/WorkGrid";
import { catalogueDetailPath } from "../catalogueRoutes";
import { catalogueApi } from "../mediathequesApi";
import type { TmdbCandidate } from "../records/catalogue";

/**
 * TMDB numbers films and series separately, so the id alone could stand for two candidates.
 */
const keyOf = ({ entityType, tmdbId }: TmdbCandidate) => `${entityType}:${tmdbId}`;

/** When a queued work may have joined the catalogue, in ms. */
const refreshDelays = [1500, 4000, 9000];

/** Works that only the film database knows: opening one adds it to the catalogue. */
export const MissingWorks = ({ candidates }: { candidates: TmdbCandidate[] }) => {
  const router = useAnswerRouter();
  const queryClient = useQueryClient();
  // Keeps a card disabled after its request has ended, which the pending state no longer does.
  const [queuedKeys, setQueuedKeys] = useState<readonly string[]>([]);
  const add = useAction(catalogueApi.enrich, {
    keyOf,
    // No message when there is a reference, since the work itself opens.
    success: ({ reference }) => (reference ? null : "L’ajout de ce titre au catalogue a été demandé."),
    failure: "L’enrichissement global n’a pas pu être demandé.",
    // The key is recorded before `queued` is tested, so a request that was not queued also
    // disables its card, but starts no refresh.
    onSuccess: ({ reference, queued }, candidate) => {
      if (reference) return router.push(catalogueDetailPath(reference));
      setQueuedKeys((keys) => [...keys, keyOf(candidate)]);
      if (!queued) return;
      // The delays all count from the answer: refreshes come after 1.5, 4 and 9 seconds, not one
      // after another. The key is the common start of the search page's keys, without text or
      // group.
      for (const delay of refreshDelays)
        setTimeout(() => refreshQueries(queryClient, ["mediatheques", "search"]), delay);
    },
  });

  return (
    <section className="grid gap-3">
      <SectionHeader
        titre="Vous recherchez peut-être…"
        infos="Ces résultats TMDB peuvent être ajoutés au catalogue global lorsque vous les ouvrez."
      />
      <WorkGrid inline>
        {candidates.map((candidate) => {
          const key = keyOf(candidate);
          return (
            <CanonicalCatalogueCard
              key={key}
              item={candidate}
              availableInSpace={false}
              inline
              disabled={add.isPendingFor(key) || queuedKeys.includes(key)}
              onOpen={() => add.run(candidate)}
            />
          );
        })}
      </WorkGrid>
    </section>
  );
};
