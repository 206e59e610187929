/*
 * Heads a work's page with its gallery, titles, facts, actions and synopsis, over a background
 * picture. The gallery's step is the only state: the position derived from it picks the picture in
 * front and, for want of a backdrop, the blurred one behind, so both change together. Whether
 * there is a background, and whether the picture is a poster, also decides the spacing and the
 * columns.
 */
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { wordOf } from "@/core/values/words";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import { groupeWords } from "../records/catalogue";
import type { CatalogueWorkDetails } from "../records/workDetails";
import { ClassificationPill } from "./ClassificationPill";
import { chooseGallery } from "./gallery";
import { ShareInMessagesButton } from "./partage/ShareInMessagesButton";
import { RequestWorkButton } from "./RequestWorkButton";
import { WorkGallery } from "./WorkGallery";
import { listFacts } from "./workTexts";

/** A work's pictures and titles, what it tells, and what a person can do with it. */
export const WorkHeader = ({ details }: { details: CatalogueWorkDetails }) => {
  const { content, images, available, synopsis, enrichmentState } = details;
  // The last position that the gallery asked for. It isn't corrected when the list changes, so
  // read position instead.
  const [step, setStep] = useState(0);
  const pictures = chooseGallery(images);
  // A reload can shorten the list, or empty it.
  const position = step % pictures.length || 0;
  // With step 4 and three pictures, 4 % 3 gives position 1, the second picture. With none, the
  // remainder is NaN, which becomes 0, and shown is undefined.
  const shown = pictures[position];
  // Sought among all the images rather than in the gallery's choice, so moving through the gallery
  // never changes it.
  const backdrop = images.find(({ kind }) => kind === "backdrop");
  // A backdrop is shown sharp; failing that, the picture in front is repeated, blurred. With
  // neither there is no background, and the extra space at the top goes too.
  const background = backdrop ?? shown;
  // Also true without any picture, to match the 2/3 frame that WorkGallery then draws. A poster
  // shares its row with the titles; in a narrow container a wider picture takes a row of its own.
  const hasPoster = !shown || shown.kind === "poster";

  // The isolate class gives the article its own stacking context. Without it, the background's
  // negative z-index could put it behind the article's own surface colour.
  return (
    <article className="relative isolate overflow-clip rounded-card border border-line bg-surface">
      {background && <WorkBackground {...background} isBlurred={!backdrop} />}
      <div
        className={`grid grid-cols-[auto_minmax(0,1fr)] gap-4 p-4 @2xl:grid-rows-[auto_1fr] @2xl:gap-x-6 @2xl:p-6 ${background ? "pt-16 @2xl:pt-16" : ""}`}
      >
        <WorkGallery
          title={content.titrePrincipal}
          {...{ pictures, position }}
          onMove={setStep}
          className={`@2xl:row-span-2 ${hasPoster ? "w-30 @2xl:w-56" : "@max-2xl:col-span-2 @2xl:w-80"}`}
        />
        <WorkTitles
          details={details}
          className={`self-end ${background ? "@2xl:mt-24" : ""} ${hasPoster ? "" : "@max-2xl:col-span-2"}`}
        />
        <div className="flex flex-col items-start gap-4 @max-2xl:col-span-2">
          <WorkFacts details={details} />
          <div className="flex w-full flex-wrap gap-2 empty:hidden">
            <ShareInMessagesButton reference={content} />
            {!available && <RequestWorkButton reference={content} />}
          </div>
          {enrichmentState !== "complete" && (
            <p className="rounded-control bg-info-soft p-3 text-info">
              Cette fiche contient les informations déjà enregistrées. Elle pourra être complétée.
            </p>
          )}
          <p className="wrap-anywhere max-w-prose whitespace-pre-line text-pretty">
            {synopsis || "Aucun synopsis disponible."}
          </p>
        </div>
      </div>
    </article>
  );
};

type WorkBackgroundProps = CatalogueWorkDetails["images"][number] & {
  /** For a picture that also stands in front. */
  isBlurred: boolean;
};

/**
 * Blurring fades a picture's edges, so it is enlarged by a tenth to push them outside the clipped
 * area. The gradient reaches the surface colour at 80% of the height, so the picture ends without
 * a hard line beneath the titles.
 */
const WorkBackground = ({ url, source, isBlurred }: WorkBackgroundProps) => (
  <div className="absolute inset-x-0 top-0 -z-10 h-48 overflow-clip @2xl:h-52">
    <CatalogueImage
      src={url}
      source={source}
      alt=""
      fill
      width={1920}
      height={1080}
      className={`object-cover ${isBlurred ? "scale-110 blur-lg" : ""}`}
    />
    <div className="absolute inset-0 bg-linear-to-b from-surface/20 to-80% to-surface" />
  </div>
);

/**
 * Year, season and episode are compared with null rather than tested for truth, so a season 0
 * still gets its badge. The original title appears only when it differs from the main one.
 */
const WorkTitles = ({ details, className }: { details: CatalogueWorkDetails; className: string }) => {
  const { titrePrincipal, titreOriginal, anneeSortie, groupe, numeroSaison, numeroEpisode } = details.content;
  return (
    <header className={`flex flex-col gap-2 ${className}`}>
      <h2 className="wrap-anywhere text-balance font-semibold text-xl @2xl:text-2xl">
        {titrePrincipal}
        {anneeSortie !== null && ` (${anneeSortie})`}
      </h2>
      <div className="flex flex-wrap gap-1.5">
        <WorkspaceLink
          href={`/espace/mediatheques/groupes/${encodeURIComponent(groupe)}`}
          className="rounded-full hover:underline"
        >
          <StatusBadge tone="accent">{wordOf(groupeWords, groupe)}</StatusBadge>
        </WorkspaceLink>
        {numeroSaison !== null && <StatusBadge>Saison {numeroSaison}</StatusBadge>}
        {numeroEpisode !== null && <StatusBadge>Épisode {numeroEpisode}</StatusBadge>}
        {!details.available && <StatusBadge tone="warning">Non disponible</StatusBadge>}
      </div>
      {titreOriginal && titreOriginal !== titrePrincipal && <p className="wrap-anywhere text-muted">{titreOriginal}</p>}
    </header>
  );
};

const WorkFacts = ({ details }: { details: CatalogueWorkDetails }) => {
  // Three outcomes: flagged, not flagged, or unknown. Without movieMetadata the value is null and
  // the line is left out, rather than claiming "Non signalé".
  const adult = details.movieMetadata?.adult ?? null;
  // Genres and the labels from listFacts serve as React keys, so neither may repeat within its
  // list.
  return (
    <>
      {details.genres.length > 0 ? (
        <ul aria-label="Genres" className="flex flex-wrap gap-2">
          {details.genres.map((genre) => (
            <li key={genre}>
              <ClassificationPill path="genres" value={genre}>
                {genre}
              </ClassificationPill>
            </li>
          ))}
        </ul>
      ) : (
        <p className="text-muted">Genre non renseigné</p>
      )}
      <ul className="flex flex-wrap gap-x-5 gap-y-1 empty:hidden">
        {listFacts(details).map(([label, value]) => (
          <li key={label}>
            <span className="text-muted">{label} : </span>
            {value}
          </li>
        ))}
        {adult !== null && (
          <li className="text-muted">{adult ? "Signalé" : "Non signalé"} comme contenu adulte par TMDB</li>
        )}
      </ul>
    </>
  );
};
