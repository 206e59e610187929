/*
 * Assembles what the page of a work shows, from the stored work, the people and works it refers
 * to, and what the workspace holds. It stores nothing itself. Pictures are turned into addresses
 * by the function that the caller passes, and trailers get theirs from the video site's origin,
 * which the caller must have ready beforehand. A second function picks similar works among those
 * the library holds.
 */
import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import { countryName } from "@/core/values/countryName";
import type { CatalogueWorkDetails, WorkCompany } from "@/modules/mediatheques/records/workDetails";
import { recommendedWorks } from "../catalogue/heldWorks";
import { type PictureUrl, people, type StoredWork, toCatalogueItem, toImage, works } from "../catalogue/works";
import { heldWorkIds } from "../ordinateurs/computers";

/**
 * The video site's origin is used just for a work that has a trailer, and may be empty for the
 * others.
 */
type Reading = { store: Store; own: Own; urlOf: PictureUrl; videoSite: string };

/** All that the catalogue knows of a work, and what the workspace holds of it. */
export const toWorkDetails = ({ store, own, urlOf, videoSite }: Reading, work: StoredWork): CatalogueWorkDetails => {
  const { entityId, entityType, titrePrincipal, releasedOn, runtimeMinutes, countries, synopsis, titles } = work;
  // Read once, then used for the work itself and for each of its children.
  const held = heldWorkIds(own);
  const isSerie = entityType === "serie";
  // Credits and the creators of a series both name people by id, and share this conversion.
  const personOf = (acteurId: number) => {
    const { nom, pictureId } = store(people).require(acteurId);
    const { imageUrl: photoUrl, imageSource: photoSource } = toImage(pictureId, urlOf);
    return { personId: acteurId, name: nom, photoUrl, photoSource };
  };
  // What doesn't apply to a type is null or empty instead of left out: a film has null series
  // metadata, and the air date and running time at this level are filled for episodes alone.
  return {
    content: toCatalogueItem(work, urlOf),
    images: listPictures(work, urlOf),
    credits: work.credits.map(({ acteurId, role, department }) => ({ ...personOf(acteurId), role, department })),
    genres: work.genres,
    productionCompanies: work.companies.map(toCompany),
    productionCountries: countries.map((countryCode) => ({ countryCode, name: countryName(countryCode) })),
    seriesMetadata: isSerie
      ? {
          firstAirDate: releasedOn,
          lastAirDate: work.endedOn,
          episodeRunTimeMinutes: runtimeMinutes === null ? [] : [runtimeMinutes],
          seriesType: work.seriesType,
          networks: work.networks.map(toCompany),
          originCountries: countries,
          createdBy: work.creators.map(personOf),
        }
      : null,
    movieMetadata:
      entityType === "movie"
        ? // The film database knows of each of its films whether it is for adults; here none is.
          { releaseDate: releasedOn, runtimeMinutes, adult: work.tmdbId === null ? null : false }
        : null,
    videos: work.hasTrailer ? [{ type: "Trailer", title: titrePrincipal, embedUrl: `${videoSite}/${entityId}` }] : [],
    titles,
    children: childrenOf(store, work).map((child) => ({
      ...toCatalogueItem(child, urlOf),
      available: held.has(child.entityId),
      airDate: child.releasedOn,
      runtimeMinutes: child.runtimeMinutes,
    })),
    available: held.has(entityId),
    synopsis,
    enrichmentState: work.enrichmentState,
    airDate: entityType === "episode" ? releasedOn : null,
    runtimeMinutes: entityType === "episode" ? runtimeMinutes : null,
  };
};

const listPictures = (
  { entityType, pictureId, otherPosterIds = [], backdropId }: StoredWork,
  urlOf: PictureUrl,
): CatalogueWorkDetails["images"] => {
  // Ids may be null when a work lacks a picture, and those are dropped. With no main picture,
  // another poster 8 and a backdrop 3, the list holds one poster and one backdrop.
  const listKind = (kind: "poster" | "still" | "backdrop", ids: (number | null)[]) =>
    ids.filter((id) => id !== null).map((id) => ({ kind, url: urlOf(id), source: "private" as const }));
  // The order matters to whoever takes the first picture: the work's main one leads, then its
  // other posters, then the backdrop.
  return [
    ...listKind(entityType === "episode" ? "still" : "poster", [pictureId, ...otherPosterIds]),
    ...listKind("backdrop", [backdropId]),
  ];
};

/** Companies are known by their name, which gives them the number that the film database would. */
const toCompany = (name: string): WorkCompany => ({
  tmdbId: [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_000, 1),
  name,
  logoUrl: null,
});

/** The seasons of a series, or the episodes of a season, in their order. */
const childrenOf = (store: Store, { entityType, entityId }: StoredWork) => {
  // Sorting by number is needed because works may be added in any order. Number() also turns a
  // null into 0, so an unnumbered season would come first.
  if (entityType === "serie")
    return store(works)
      .where({ entityType: "saison", parentSerieId: entityId })
      .sort((one, other) => Number(one.numeroSaison) - Number(other.numeroSaison));
  // Films and episodes get here too, and receive an empty list, as no episode has them for its
  // season.
  return store(works)
    .where({ entityType: "episode", parentSaisonId: entityId })
    .sort((one, other) => Number(one.numeroEpisode) - Number(other.numeroEpisode));
};

const mostSimilar = 12;

/** Works that the library holds and that share a genre. A season or an episode resembles what its series does. */
export const similarWorks = (store: Store, own: Own, work: StoredWork) => {
  // For an episode of series 7, both the id and the genres are those of series 7. A work without a
  // series stands for itself.
  const { entityId, genres } = store(works).get(work.parentSerieId) ?? work;
  // Without genres there is nothing to share with other works, so the answer is empty and no
  // recommendation is computed.
  return genres.length > 0 ? recommendedWorks({ store, own }, [entityId]).slice(0, mostSimilar) : [];
};
