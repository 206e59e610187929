import * as v from "valibot";
import { wholeNumber } from "@/core/records/inputs";
import type { CatalogueItem, EnrichmentState, MediathequeImageSource } from "./catalogue";

type Picture = { photoUrl: string | null; photoSource: MediathequeImageSource | null };

export type WorkCredit = Picture & {
  personId: number;
  name: string;
  role: string;
  /** "Acting" for the cast. */
  department: string;
};

export type WorkCompany = { tmdbId: number; name: string; logoUrl: string | null };

/** A season of a series, or an episode of a season. */
export type WorkChild = CatalogueItem & { available: boolean; airDate: string | null; runtimeMinutes: number | null };

/** All that the catalogue knows of a work. Dates are calendar dates. */
export type CatalogueWorkDetails = {
  content: CatalogueItem;
  images: { kind: "poster" | "still" | "backdrop"; url: string; source: MediathequeImageSource }[];
  credits: WorkCredit[];
  genres: string[];
  productionCompanies: WorkCompany[];
  productionCountries: { countryCode: string; name: string }[];
  seriesMetadata: {
    firstAirDate: string | null;
    lastAirDate: string | null;
    episodeRunTimeMinutes: number[];
    seriesType: string | null;
    networks: WorkCompany[];
    originCountries: string[];
    createdBy: (Picture & { personId: number; name: string })[];
  } | null;
  movieMetadata: { releaseDate: string | null; runtimeMinutes: number | null; adult: boolean | null } | null;
  /** `type` is Trailer, Teaser or another word. */
  videos: { type: string; title: string; embedUrl: string }[];
  titles: { title: string; language: string }[];
  children: WorkChild[];
  /** Whether the workspace holds the work. */
  available: boolean;
  synopsis: string | null;
  enrichmentState: EnrichmentState;
  /** Of an episode. */
  airDate: string | null;
  runtimeMinutes: number | null;
};

/** What a person reads once their review is saved. */
export const reviewMessages = {
  approved: "Votre avis est publié.",
  rejected: "Votre avis a été refusé par la modération. Vous pouvez le reformuler.",
  pending: "Votre avis est enregistré en attente. Il ne sera pas affiché avant validation.",
};

export type ReviewStatus = keyof typeof reviewMessages;

/** What members of all workspaces think of a work. */
export type CatalogueFeedback = {
  rating: { average: number | null; count: number; own: number | null };
  reviews: {
    own: { body: string; status: ReviewStatus } | null;
    items: { id: number; own: boolean; createdAt: string; body: string }[];
    /** For the older reviews. */
    nextCursor: string | null;
  };
};

export const ratingInput = v.object({ rating: wholeNumber(1, 5) });

const reviewLength = "L’avis doit contenir entre 10 et 1 500 caractères.";
export const reviewInput = v.object({
  body: v.pipe(v.string(), v.trim(), v.minLength(10, reviewLength), v.maxLength(1500, reviewLength)),
});
