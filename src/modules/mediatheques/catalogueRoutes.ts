import type { CatalogueReference } from "./records/catalogue";

/** The staff's page of a work. */
export const catalogueDetailPath = ({ entityType, entityId }: CatalogueReference) =>
  `/espace/mediatheques/catalogues/detail/${entityType}/${entityId}`;

export const readerCatalogueBasePath = "/espace/mediatheques/catalogue-prive";

/** A reader's page of a work. */
export const readerWorkPath = ({ entityType, entityId }: CatalogueReference) =>
  `${readerCatalogueBasePath}/${entityType}/${entityId}`;
