/*
 * Describes the people linked to works, first as a list read in pages, then one by one with their
 * credits.
 */
import type { CatalogueReference, MediathequeImageSource } from "./catalogue";

export type MediathequePersonSummary = {
  acteurId: number;
  nom: string;
  photoUrl: string | null;
  photoSource: MediathequeImageSource | null;
  /** The works linked to the person. */
  count: number;
};

/**
 * Read by cursor, so it has no page number or total, unlike `CatalogueItemPage`.
 */
export type MediathequePeoplePage = { items: MediathequePersonSummary[]; nextCursor: string | null };

/**
 * The reference is the work's: two credits for one work share their `referenceKey`.
 */
export type MediathequePersonCredit = CatalogueReference & {
  titrePrincipal: string;
  anneeSortie: number | null;
  role: string;
  imageUrl: string | null;
  imageSource: MediathequeImageSource | null;
};

export type MediathequePerson = {
  nom: string;
  photoUrl: string | null;
  photoSource: MediathequeImageSource | null;
  dateNaissance: string | null;
  biographie: string | null;
  /** The latest first. */
  credits: MediathequePersonCredit[];
};
