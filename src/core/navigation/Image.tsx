/*
 * Renders a plain img that takes either an address or a static image with its size, and with fill
 * stretches over its positioned container.
 */
import type { ComponentProps } from "react";

type StaticImage = { src: string; width: number; height: number };

type ImageProps = Omit<ComponentProps<"img">, "src"> & {
  alt: string;
  src: string | StaticImage;
  /** Covers the container, which is positioned. */
  fill?: boolean;
  /** Seen at once when the page opens. */
  priority?: boolean;
  unoptimized?: boolean;
  quality?: number;
  loader?: unknown;
};

/**
 * The three loader settings are picked out so that they don't reach the DOM element.
 */
export const Image = ({ src, alt, fill, priority, unoptimized, quality, loader, style, ...image }: ImageProps) => {
  const { src: address, ...size } = typeof src === "string" ? { src } : src;
  return (
    <img
      {...size}
      {...image}
      src={address}
      alt={alt}
      loading={priority ? "eager" : image.loading}
      style={fill ? { position: "absolute", inset: 0, width: "100%", height: "100%", ...style } : style}
    />
  );
};
