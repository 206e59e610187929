/*
 * Arranges a work's whole page from one details object, with similar works supplied apart. What
 * children holds depends on entityType: it is shown as seasons for a serie, as episodes for a
 * saison, and not at all otherwise. The strips of people and the lists of children hide themselves
 * when empty, whereas the similar works are guarded here because their section would otherwise
 * keep its heading.
 */
import { HeldWorks } from "../catalogue/HeldWorks";
import { WorkRow } from "../catalogue/WorkGrid";
import type { CatalogueItem } from "../records/catalogue";
import type { CatalogueWorkDetails } from "../records/workDetails";
import { CatalogueFeedbackSection } from "./avis/CatalogueFeedbackSection";
import { PeopleStrip } from "./PeopleStrip";
import { WorkEpisodes, WorkSeasons } from "./WorkChildren";
import { WorkHeader } from "./WorkHeader";
import { WorkOrigins } from "./WorkOrigins";
import { WorkReferences } from "./WorkReferences";
import { WorkSection } from "./WorkSection";
import { WorkVideos } from "./WorkVideos";

type WorkDetailsProps = { details: CatalogueWorkDetails; similar: CatalogueItem[] };

/** All that the catalogue knows of a work, then what people think of it. */
export const WorkDetails = ({ details, similar }: WorkDetailsProps) => {
  const { content, credits, children, videos, enrichmentState } = details;
  const { entityType, entityId } = content;
  const isEpisode = entityType === "episode";
  // The two filters are exact opposites, so each credit lands in one list and one only; any
  // department not spelled "Acting" goes to the crew.
  const cast = credits.filter(({ department }) => department === "Acting");
  const crew = credits.filter(({ department }) => department !== "Acting");

  // The notice on a missing cast needs all three conditions: once enrichment is complete, an
  // episode without actors shows neither notice nor strip.
  return (
    <div className="flex flex-col gap-8">
      <WorkHeader details={details} />
      {entityType === "serie" && <WorkSeasons seasons={children} />}
      <WorkReferences details={details} />
      <WorkVideos videos={videos} />
      <WorkOrigins details={details} />
      {entityType === "saison" && <WorkEpisodes episodes={children} />}
      {isEpisode && cast.length === 0 && enrichmentState !== "complete" && (
        <p className="text-muted">La distribution de cet épisode sera disponible après l’enrichissement TMDB.</p>
      )}
      <PeopleStrip titre={isEpisode ? "Distribution de l’épisode" : "Liste des acteurs"} people={cast} />
      <PeopleStrip titre="Équipe" people={crew} />
      {similar.length > 0 && (
        <WorkSection titre="Œuvres similaires disponibles">
          <WorkRow>
            <HeldWorks works={similar} />
          </WorkRow>
        </WorkSection>
      )}
      <CatalogueFeedbackSection reference={{ entityType, entityId }} />
    </div>
  );
};
