import { parseId } from "@/core/records/parseId";
import { type CatalogueReference, mediathequeEntityTypes } from "../records/catalogue";

/** Links in messages name the kinds of works in the plural. */
const pluralTypes: Record<string, string> = { movies: "movie", series: "serie" };

/** The work that an address names, or null when it names none. */
export const parseWorkReference = (type = "", id = ""): CatalogueReference | null => {
  const entityType = mediathequeEntityTypes.find((known) => known === (pluralTypes[type] ?? type));
  const entityId = parseId(id);
  return entityType && entityId ? { entityType, entityId } : null;
};
