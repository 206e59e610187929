import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";

/** The works that the catalogue holds apart: a series, its seasons and their episodes each have a record. */
export const mediathequeEntityTypes = ["movie", "serie", "saison", "episode"] as const;
export type MediathequeEntityType = (typeof mediathequeEntityTypes)[number];

export const entityTypeLabels: Record<MediathequeEntityType, string> = {
  movie: "Film",
  serie: "Série",
  saison: "Saison",
  episode: "Épisode",
};

export const mediathequeGroupes = ["film", "dessin_anime", "anime", "manga", "serie", "drama"] as const;
export type MediathequeGroupe = (typeof mediathequeGroupes)[number];

/** The groups in the order in which a page offers them. */
export const mediathequeGroupeTabs: readonly { groupe: MediathequeGroupe; label: string }[] = [
  { groupe: "film", label: "Films" },
  { groupe: "dessin_anime", label: "Dessins animés" },
  { groupe: "drama", label: "Dramas" },
  { groupe: "anime", label: "Animes" },
  { groupe: "serie", label: "Séries" },
  { groupe: "manga", label: "Mangas" },
];

/** What one work of a group is. */
export const groupeWords = {
  film: "Film",
  dessin_anime: "Dessin animé",
  anime: "Anime",
  manga: "Manga",
  serie: "Série",
  drama: "Drama",
} satisfies Words<MediathequeGroupe>;

/** `pending` until the film database has completed the work's record. */
export type EnrichmentState = "pending" | "complete" | "failed";

/** Where a picture comes from: the film database, or the platform's own pictures. */
export type MediathequeImageSource = "tmdb" | "private";

export const catalogueReference = v.object({ entityType: v.picklist(mediathequeEntityTypes), entityId: recordId() });
export type CatalogueReference = v.InferOutput<typeof catalogueReference>;

/** Tells works apart in a list: "movie:42". */
export const referenceKey = ({ entityType, entityId }: CatalogueReference) => `${entityType}:${entityId}`;

/** A work of the catalogue that all libraries share. */
export type CatalogueItem = CatalogueReference & {
  /** Its id in the film database; null for a work entered by hand. */
  tmdbId: number | null;
  titrePrincipal: string;
  titreOriginal: string | null;
  anneeSortie: number | null;
  groupe: MediathequeGroupe;
  /** Of a season or an episode. */
  parentSerieId: number | null;
  /** Of an episode. */
  parentSaisonId: number | null;
  numeroSaison: number | null;
  numeroEpisode: number | null;
  aliases: readonly string[];
  createdAt: string;
  updatedAt: string;
  imageUrl: string | null;
  imageSource: MediathequeImageSource | null;
  enrichmentState: EnrichmentState;
};

export type CatalogueItemPage = {
  items: CatalogueItem[];
  /** From 1. */
  page: number;
  pageSize: number;
  total: number;
  totalPages: number;
};

/** A work found in the film database, which the catalogue may not hold yet. */
export type TmdbCandidate = {
  entityType: "movie" | "serie";
  tmdbId: number;
  title: string;
  originalTitle: string;
  year: number | null;
  synopsis: string;
  posterUrl: string | null;
  /** The catalogue's work that was made from it. */
  existingReference: CatalogueReference | null;
};

export type CatalogueSearchQuery = {
  q: string;
  page: number;
  groupe: MediathequeGroupe | null;
  /** Only the works that the workspace holds. */
  localOnly: boolean;
};

export type CatalogueSearchResult = Omit<CatalogueItemPage, "items"> & {
  /** Absent where the workspace holds the work. */
  items: (CatalogueItem & { availableInSpace?: boolean })[];
  /** Of the first page only. */
  externalItems?: TmdbCandidate[];
  /** `unavailable` while the film database doesn't answer. */
  enrichmentStatus?: string;
};

/** The catalogue's work, or that its addition waits in a queue. */
export type EnrichmentRequestResult = { reference?: CatalogueReference; queued?: boolean };

export const classificationKinds = ["genres", "pays", "groupes", "companies", "plateformes"] as const;
export type ClassificationKind = (typeof classificationKinds)[number];

export type ClassificationEntry = {
  /** Its name, the ISO code of a country or the code of a group. */
  key: string;
  label: string;
  logoUrl: string | null;
  /** The workspace's works. */
  count: number;
};
