/*
 * Turns a work's dates and lengths into labelled French texts. Film metadata is looked at first,
 * then series metadata, and an episode falls back on its own fields; any other work gives an empty
 * list.
 */
import { formatDate } from "@/ui/format";
import type { CatalogueWorkDetails } from "../records/workDetails";

/** "45 min", "2 h", "2 h 15 min". */
export const formatDuration = (minutes: number) => {
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  // A zero part is dropped unless both are zero: 135 gives "2 h 15 min", 120 gives "2 h" and 0
  // gives "0 min".
  return [hours && `${hours} h`, (rest || !hours) && `${rest} min`].filter(Boolean).join(" ");
};

const day = (date: string | null) => (date ? formatDate(date) : "Non renseignée");
/**
 * Tests for null rather than falsiness, so that a length of 0 reads "0 min" and not as unknown.
 */
const duration = (minutes: number | null) => (minutes === null ? "Non renseignée" : formatDuration(minutes));

/** What a work says of its dates and its length. A season has nothing to say. */
export const listFacts = ({
  content: { entityType },
  movieMetadata: film,
  seriesMetadata: serie,
  airDate,
  runtimeMinutes,
}: CatalogueWorkDetails): [label: string, value: string][] => {
  if (film)
    return [
      ["Sortie", day(film.releaseDate)],
      ["Durée", duration(film.runtimeMinutes)],
    ];
  if (serie)
    return [
      ["Première diffusion", day(serie.firstAirDate)],
      ["Dernière diffusion", day(serie.lastAirDate)],
      ["Durée des épisodes", serie.episodeRunTimeMinutes.map(formatDuration).join(" / ") || "Non renseignée"],
      ["Type", serie.seriesType ?? "Non renseigné"],
    ];
  if (entityType !== "episode") return [];
  return [
    ["Diffusion", day(airDate)],
    ["Durée", duration(runtimeMinutes)],
  ];
};
