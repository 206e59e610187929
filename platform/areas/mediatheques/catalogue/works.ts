import type { RouteContext } from "@platform/core/area";
import { collection, type Store } from "@platform/core/store";
import type { CatalogueItem, CatalogueReference } from "@/modules/mediatheques/records/catalogue";

/** A work of the catalogue that all workspaces share. Dates are calendar dates. */
export type StoredWork = Omit<CatalogueItem, "imageUrl" | "imageSource"> & {
  /** Its drawn poster, or the still of an episode. */
  pictureId: number | null;
  otherPosterIds?: number[];
  backdropId: number | null;
  synopsis: string | null;
  genres: string[];
  /** Production companies, by name. */
  companies: string[];
  /** ISO codes. */
  countries: string[];
  /** The channels and platforms that broadcast a series. */
  networks: string[];
  credits: { acteurId: number; role: string; department: string }[];
  /** The people who created a series. */
  creators: number[];
  /** The release of a film, the first broadcast of a series, a season or an episode. */
  releasedOn: string | null;
  /** The last broadcast of a series. */
  endedOn: string | null;
  runtimeMinutes: number | null;
  seriesType: string | null;
  titles: { title: string; language: string }[];
  hasTrailer: boolean;
};

/** Ids are unique among all works, whatever their type. */
export const works = collection<StoredWork>()("mediathequeWorks", "entityId");

/** All but the seasons and the episodes; the latest additions first. */
export const filmsAndSeries = (store: Store) =>
  store(works)
    .where(({ parentSerieId }) => parentSerieId === null)
    .sort((one, other) => other.createdAt.localeCompare(one.createdAt) || other.entityId - one.entityId);

/** "Port-Galet · Saison 1": beside other series, "Saison 1" would say nothing. */
export const fullTitleOf = (store: Store, { titrePrincipal, parentSerieId }: StoredWork) => {
  const series = store(works).get(parentSerieId);
  return series ? `${series.titrePrincipal} · ${titrePrincipal}` : titrePrincipal;
};

export type StoredPerson = {
  acteurId: number;
  nom: string;
  dateNaissance: string | null;
  biographie: string | null;
  pictureId: number | null;
};
export const people = collection<StoredPerson>()("mediathequePeople", "acteurId");

/** The address of a picture: the staff's and the readers' differ. */
export type PictureUrl = (pictureId: number) => string;

export const staffPicturesOf =
  ({ request }: Pick<RouteContext, "request">): PictureUrl =>
  (pictureId) =>
    `${request.protocol}://${request.host}/api/mediatheques/media/${pictureId}`;

/** The two fields with which a record names its picture. */
export const toImage = (pictureId: number | null, urlOf: PictureUrl) =>
  pictureId === null
    ? ({ imageUrl: null, imageSource: null } as const)
    : ({ imageUrl: urlOf(pictureId), imageSource: "private" } as const);

export const toCatalogueItem = (work: StoredWork, urlOf: PictureUrl): CatalogueItem => ({
  entityType: work.entityType,
  entityId: work.entityId,
  tmdbId: work.tmdbId,
  titrePrincipal: work.titrePrincipal,
  titreOriginal: work.titreOriginal,
  anneeSortie: work.anneeSortie,
  groupe: work.groupe,
  parentSerieId: work.parentSerieId,
  parentSaisonId: work.parentSaisonId,
  numeroSaison: work.numeroSaison,
  numeroEpisode: work.numeroEpisode,
  aliases: work.aliases,
  enrichmentState: work.enrichmentState,
  createdAt: work.createdAt,
  updatedAt: work.updatedAt,
  ...toImage(work.pictureId, urlOf),
});

/** Maps works for the staff's pages. */
export const toStaffItem = (context: Pick<RouteContext, "request">) => (work: StoredWork) =>
  toCatalogueItem(work, staffPicturesOf(context));

export const toReference = ({ entityType, entityId }: StoredWork): CatalogueReference => ({ entityType, entityId });
