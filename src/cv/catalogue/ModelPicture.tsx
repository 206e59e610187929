import type { ComponentProps } from "react";
import { Image } from "@/core/navigation/Image";
import { getCataloguePicture } from "@/documents/model/modelThumbnails";
import type { PublicModelEntry } from "./publicModels";

type ModelPictureProps = Omit<ComponentProps<typeof Image>, "src"> & { of: Pick<PublicModelEntry, "type" | "model"> };

/** The first page of a model. It loads when it nears the screen, unless it has `priority`. */
export const ModelPicture = ({ of: { type, model }, className = "", ...image }: ModelPictureProps) => (
  <Image
    src={getCataloguePicture(type, model)}
    loading="lazy"
    decoding="async"
    className={`bg-paper ${className}`}
    {...image}
  />
);
