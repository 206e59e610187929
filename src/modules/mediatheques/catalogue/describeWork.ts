/*
 * Gives a catalogue item and a film database candidate the same shape, so that a card can show
 * either. The `posterUrl` field, which marks the candidate, decides the branch.
 */
import { wordOf } from "@/core/values/words";
import { type CatalogueItem, entityTypeLabels, groupeWords, type TmdbCandidate } from "../records/catalogue";

const comparable = (title: string) => title.trim().toLocaleLowerCase("fr");

/**
 * Case and outer spaces don't count, and null or empty titles are skipped: "Alien" with ["ALIEN ",
 * null, "Le Huitième Passager"] gives the last one.
 */
const findOtherTitle = (title: string, others: readonly (string | null)[]) =>
  others.find((other) => other && comparable(other) !== comparable(title)) ?? null;

/** What a card says of a work, of the film database or of the catalogue. */
export const describeWork = (item: CatalogueItem | TmdbCandidate) => {
  if ("posterUrl" in item)
    return {
      title: item.title,
      otherTitle: findOtherTitle(item.title, [item.originalTitle]),
      year: item.year,
      kind: entityTypeLabels[item.entityType],
      synopsis: item.synopsis.trim(),
      imageUrl: item.posterUrl,
      imageSource: "tmdb" as const,
      enrichmentState: null,
    };
  return {
    title: item.titrePrincipal,
    otherTitle: findOtherTitle(item.titrePrincipal, [...item.aliases, item.titreOriginal]),
    year: item.anneeSortie,
    kind: wordOf(groupeWords, item.groupe),
    synopsis: "",
    imageUrl: item.imageUrl,
    imageSource: item.imageSource,
    enrichmentState: item.enrichmentState,
  };
};
