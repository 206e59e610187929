/*
 * Collects label and value pairs about a work's parents, its source and its other titles, then
 * shows them as one list. Each pair is added only if its data exists, and the order of the checks
 * is the order on the page. With nothing collected, nothing is drawn.
 */
import type { ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { DetailList } from "@/ui/cards/DetailList";
import { catalogueDetailPath } from "../catalogueRoutes";
import type { CatalogueWorkDetails } from "../records/workDetails";

const linkLook = "font-semibold text-accent underline underline-offset-2";

/** How the film database's site names the works that have a page of their own. */
const sourcePaths: Record<string, string> = { movie: "movie", serie: "tv" };

/** Where a work belongs, where its record comes from, and the titles under which it is known elsewhere. */
export const WorkReferences = ({ details: { content, titles } }: { details: CatalogueWorkDetails }) => {
  const { entityType, tmdbId, titrePrincipal, parentSerieId, parentSaisonId } = content;
  // An exact comparison: a title that differs from the main one by case or an accent still counts
  // as another title.
  const otherTitles = titles.filter(({ title }) => title !== titrePrincipal);
  const references: [label: string, value: ReactNode][] = [];

  if (parentSerieId !== null) {
    const href = catalogueDetailPath({ entityType: "serie", entityId: parentSerieId });
    references.push(["Série", <ParentLink key="serie" href={href} text="Voir la série" />]);
  }
  if (parentSaisonId !== null) {
    const href = catalogueDetailPath({ entityType: "saison", entityId: parentSaisonId });
    references.push(["Saison", <ParentLink key="saison" href={href} text="Voir la saison" />]);
  }
  // Having an id isn't enough: an entity type missing from the table, such as a season, gets no
  // source link. A serie with id 12 leads to "tv/12".
  if (tmdbId !== null && sourcePaths[entityType]) {
    const href = `https://www.themoviedb.org/${sourcePaths[entityType]}/${tmdbId}`;
    references.push([
      "Source",
      <a key="source" href={href} target="_blank" rel="noopener noreferrer" className={linkLook}>
        TMDB
      </a>,
    ]);
  }
  if (otherTitles.length > 0)
    references.push(["Autres titres", otherTitles.map(({ title, language }) => `${title} (${language})`).join(", ")]);

  // Yields false for an empty list, which React draws as nothing.
  return references.length > 0 && <DetailList details={references} />;
};

const ParentLink = ({ href, text }: { href: string; text: string }) => (
  <WorkspaceLink href={href} className={linkLook}>
    {text}
  </WorkspaceLink>
);
