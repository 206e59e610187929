import type { CatalogueSearchQuery } from "../records/catalogue";

type SearchFilters = Partial<Pick<CatalogueSearchQuery, "groupe" | "localOnly">>;

/** The results of a search. A blank text lists the whole catalogue, and still needs its segment. */
export const catalogueSearchPath = (text: string, { groupe, localOnly }: SearchFilters = {}) => {
  const filters = new URLSearchParams({ ...(localOnly && { local: "1" }), ...(groupe && { groupe }) });
  const path = `/espace/mediatheques/recherche/${encodeURIComponent(text.trim() || " ")}`;
  return filters.size > 0 ? `${path}?${filters}` : path;
};
