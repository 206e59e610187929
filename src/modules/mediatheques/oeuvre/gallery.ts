import type { CatalogueWorkDetails } from "../records/workDetails";

/** The pictures that a person can leaf through: the posters, without one the stills, else whatever there is. */
export const chooseGallery = (images: CatalogueWorkDetails["images"]) => {
  const ofKind = (kind: string) => images.filter((image) => image.kind === kind);
  return [ofKind("poster"), ofKind("still"), images].find((pictures) => pictures.length > 0) ?? [];
};

/** The position that a step leads to, around the gallery in both directions. */
export const stepAround = (position: number, step: 1 | -1, length: number) => (position + step + length) % length;
