import type { CatalogueSearchQuery } from "../records/catalogue";

type SearchFilters = Partial<Pick<CatalogueSearchQuery, "groupe" | "localOnly">>;

/** The results of a search. A blank text lists the whole catalogue. */
export const catalogueSearchPath = (text: string, { groupe, localOnly }: SearchFilters = {}) => {
  const filters = new URLSearchParams({ ...(localOnly && { local: "1" }), ...(groupe && { groupe }) });
  // Browsers drop an empty segment, "." and "..": a space behind them keeps them.
  const segment = encodeURIComponent(text.trim().replace(/^\.{0,2}$/, "$& "));
  const path = `/espace/mediatheques/recherche/${segment}`;
  return filters.size > 0 ? `${path}?${filters}` : path;
};
