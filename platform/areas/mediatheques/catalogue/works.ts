import { collection } from "@platform/core/store";
import type { CatalogueItem, CatalogueReference } from "@/modules/mediatheques/records/catalogue";

/** A work of the catalogue that all workspaces share. */
export type StoredWork = Omit<CatalogueItem, "imageUrl" | "imageSource"> & {
  /** Its drawn poster, or the still of an episode. */
  pictureId: number | null;
};

/** Ids are unique among all works, whatever their type. */
export const works = collection<StoredWork>()("mediathequeWorks", "entityId");

/** The address of a picture: the staff's and the readers' differ. */
export type PictureUrl = (pictureId: number) => string;

export const staffPictureUrl =
  (origin: string): PictureUrl =>
  (pictureId) =>
    `${origin}/api/mediatheques/media/${pictureId}`;

export const toCatalogueItem = ({ pictureId, ...work }: StoredWork, urlOf: PictureUrl): CatalogueItem => ({
  ...work,
  imageUrl: pictureId === null ? null : urlOf(pictureId),
  imageSource: pictureId === null ? null : "private",
});

export const toReference = ({ entityType, entityId }: StoredWork): CatalogueReference => ({ entityType, entityId });
