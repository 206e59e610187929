/*
 * Shows a workspace's logo as a square of the given size, cropped rather than stretched, and
 * renders nothing when no image source can be derived.
 */
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { Image } from "@/core/navigation/Image";

type EspaceLogoProps = { logoUrl: string | null; nom: string; size: number };

/** A workspace's logo, or nothing where it has none. */
export const EspaceLogo = ({ logoUrl, nom, size }: EspaceLogoProps) => {
  const src = dodiVozodaraURL("compte", logoUrl);
  return (
    src && (
      <Image
        src={src}
        alt={`Logo de ${nom}`}
        width={size}
        height={size}
        style={{ width: size, height: size }}
        className="shrink-0 rounded-control object-cover"
      />
    )
  );
};
