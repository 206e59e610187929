import { type ComponentProps, useRef, useState } from "react";
import { Image } from "@/core/navigation/Image";
import type { MediathequeImageSource } from "../records/catalogue";
import { pictureAccess } from "./pictureAddress";
import { usePrivatePicture } from "./usePrivatePicture";

type CatalogueImageProps = Omit<ComponentProps<typeof Image>, "src"> & {
  src: string;
  source?: MediathequeImageSource | null;
};

/** The picture of a work, a person or a company. An address that is neither the film database's nor ours isn't loaded. */
export const CatalogueImage = ({ src, source, onError, ...image }: CatalogueImageProps) => {
  const place = useRef<HTMLSpanElement>(null);
  const access = pictureAccess(src, source);
  const picture = usePrivatePicture(access === "private" ? src : null, place);
  const [failedAddress, setFailedAddress] = useState<string | null>(null);

  const address = access === "public" ? src : picture.url;
  if (!address || address === failedAddress)
    return <PicturePlace {...image} ref={place} isLoading={access === "private" && !picture.hasFailed && !address} />;
  return (
    <Image
      loading="lazy"
      {...image}
      src={address}
      onError={(event) => {
        setFailedAddress(address);
        onError?.(event);
      }}
    />
  );
};

type PicturePlaceProps = Omit<ComponentProps<typeof Image>, "src" | "onError" | "ref"> & {
  ref: ComponentProps<"span">["ref"];
  isLoading: boolean;
};

/** Takes the picture's room while it loads, and says that there is none when it can't be shown. */
const PicturePlace = ({ ref, isLoading, alt, fill, width, height, className = "", style }: PicturePlaceProps) => (
  <span
    ref={ref}
    {...(alt && !isLoading ? { role: "img", "aria-label": alt } : { "aria-hidden": true })}
    className={`grid place-items-center overflow-clip bg-line/40 p-1 text-center text-muted text-sm ${className}`}
    style={fill ? { position: "absolute", inset: 0, ...style } : { width, height, maxWidth: "100%", ...style }}
  >
    {alt && !isLoading && "Image indisponible"}
  </span>
);
