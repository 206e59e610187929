import type { After } from "@platform/core/createDelays";
import { orRefuse } from "@platform/core/refusal";
import type { Services } from "@platform/core/services";
import type { Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { EnrichmentRequestResult, TmdbCandidate } from "@/modules/mediatheques/records/catalogue";
import { addReadWork, readWorks } from "./readWorks";
import { hasWords } from "./searchWorks";
import { toReference, works } from "./works";

// Simulated: the outside film database. It knows a dozen invented works that the catalogue lacks, and has no pictures.

/** Far above the ids of the real film database, to whose pages the application links. */
export const inventedTmdbIds = 90_000_001;

const known = readWorks("suggestedWorks.txt", inventedTmdbIds + 1_000_000);

type TmdbReference = { entityType: string; tmdbId: number | null };

const isSameAs = (one: TmdbReference) => (other: TmdbReference) =>
  other.tmdbId === one.tmdbId && other.entityType === one.entityType;

/** The works with such a title that the catalogue lacks. */
export const suggestWorks = (store: Store, text: string) =>
  known
    .filter(({ titrePrincipal, titles }) => hasWords([titrePrincipal, ...titles.map(({ title }) => title)], text))
    .filter((work) => !store(works).find(isSameAs(work)))
    .map(({ entityType, tmdbId, titrePrincipal, titles, anneeSortie, synopsis }): TmdbCandidate => {
      const originalTitle = titles[0]?.title ?? titrePrincipal;
      const texts = { title: titrePrincipal, originalTitle, synopsis: synopsis ?? "" };
      return { entityType, tmdbId, ...texts, year: anneeSortie, posterUrl: null, existingReference: null };
    });

const additionMs = 2000;

/** The catalogue's work, or that it will be added in a moment. */
export const requestWork = (context: Services, after: After, wanted: TmdbReference): EnrichmentRequestResult => {
  const { store, realtime } = context;
  const findAdded = () => store(works).find(isSameAs(wanted));
  const added = findAdded();
  if (added) return { reference: toReference(added) };
  const found = orRefuse(known.find(isSameAs(wanted)), "La base de films ne connaît pas cette œuvre.");
  after(context, additionMs, () => {
    // Somebody else may have asked for it meanwhile.
    if (!findAdded()) realtime.toEveryone("mediathequeCatalogueChanged", toReference(addReadWork(store, found, now())));
  });
  return { queued: true };
};
