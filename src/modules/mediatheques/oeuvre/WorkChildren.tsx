/*
 * Lists a work's children as linked rows in a responsive grid: seasons with a small image,
 * episodes with a larger frame. Both build their line of text with joinTexts, which drops empty
 * pieces and puts the availability last. An empty list yields false, so its section disappears,
 * heading included.
 */
import { ChevronRight } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatDate } from "@/ui/format";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import { catalogueDetailPath } from "../catalogueRoutes";
import type { WorkChild } from "../records/workDetails";
import { WorkSection } from "./WorkSection";
import { formatDuration } from "./workTexts";

/**
 * The inner min() keeps a column from overflowing a narrow container: at 280px wide the minimum is
 * 280px, not 320px. At 1000px, with gaps of 8px, three columns of 328px fit.
 */
const rows = "grid grid-cols-[repeat(auto-fill,minmax(min(320px,100%),1fr))] gap-2";
const rowLook =
  "flex items-center gap-3 rounded-card border border-line bg-surface p-2 transition-colors hover:bg-accent-soft";

/** "Non disponible" where the workspace doesn't hold the work. */
const joinTexts = (available: boolean, ...texts: (string | null)[]) =>
  [...texts, !available && "Non disponible"].filter(Boolean).join(" · ");

/**
 * The Set drops a title that merely repeats the number: season 2 titled "Saison 2" and not held
 * reads "Saison 2 · Non disponible", while one titled "Le retour" and held reads "Saison 2 · Le
 * retour". The match is exact, so a title that differs in case is kept. The image has an empty alt
 * because this text already names the link.
 */
export const WorkSeasons = ({ seasons }: { seasons: WorkChild[] }) =>
  seasons.length > 0 && (
    <WorkSection titre="Saisons">
      <ul className={rows}>
        {seasons.map((season) => (
          <li key={season.entityId}>
            <WorkspaceLink href={catalogueDetailPath(season)} className={rowLook}>
              {season.imageUrl && (
                <CatalogueImage
                  src={season.imageUrl}
                  source={season.imageSource}
                  alt=""
                  width={32}
                  height={48}
                  className="shrink-0 rounded-xs object-cover"
                />
              )}
              <span className="wrap-anywhere min-w-0 flex-1">
                {/* Many a season has no other title than its number. */}
                {joinTexts(season.available, ...new Set([`Saison ${season.numeroSaison}`, season.titrePrincipal]))}
              </span>
              <ChevronRight size={18} strokeWidth={1.75} aria-hidden className="shrink-0 text-muted" />
            </WorkspaceLink>
          </li>
        ))}
      </ul>
    </WorkSection>
  );

export const WorkEpisodes = ({ episodes }: { episodes: WorkChild[] }) =>
  episodes.length > 0 && (
    <WorkSection titre="Épisodes">
      <ul className={rows}>
        {episodes.map((episode) => (
          <li key={episode.entityId}>
            <EpisodeCard episode={episode} />
          </li>
        ))}
      </ul>
    </WorkSection>
  );

/**
 * The frame keeps its size without an image and shows the episode's number instead, so the rows
 * stay aligned. The duration is left out only when it is null, so 0 still reaches formatDuration;
 * an empty date is dropped.
 */
const EpisodeCard = ({ episode }: { episode: WorkChild }) => {
  const { titrePrincipal: title, imageUrl, imageSource, available, airDate, runtimeMinutes } = episode;
  // Serves three times: in the image's alternative text, as the placeholder, and in the line under
  // the title.
  const name = `Épisode ${episode.numeroEpisode}`;
  return (
    <WorkspaceLink href={catalogueDetailPath(episode)} className={rowLook}>
      <span className="relative grid h-22.5 w-35 shrink-0 place-items-center overflow-clip rounded-control bg-line/60 text-muted text-sm">
        {imageUrl ? (
          <CatalogueImage
            src={imageUrl}
            source={imageSource}
            alt={`${name} : ${title}`}
            fill
            width={140}
            height={90}
            className="object-cover"
          />
        ) : (
          name
        )}
      </span>
      <span className="wrap-anywhere flex min-w-0 flex-1 flex-col gap-0.5">
        <strong className="font-semibold">{title}</strong>
        <span className="text-muted text-sm">
          {joinTexts(
            available,
            name,
            airDate && formatDate(airDate),
            runtimeMinutes === null ? null : formatDuration(runtimeMinutes),
          )}
        </span>
      </span>
    </WorkspaceLink>
  );
};
