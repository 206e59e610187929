import { ImageOff } from "lucide-react";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useObjectUrl } from "@/ui/inputs/files/useObjectUrl";
import { assetsApi } from "../assetsApi";

type AssetAuthenticatedImageProps = {
  /** The asset’s `uid`. */
  assetId: string;
  alt: string;
  className?: string;
  width: number;
  height: number;
} & ({ resource: "qrCode"; assetFileId?: undefined } | { resource: "file"; assetFileId: number });

/** An asset’s QR code or photo, fetched with the person’s session. */
export const AssetAuthenticatedImage = ({
  assetId,
  assetFileId,
  alt,
  className = "",
  width,
  height,
}: AssetAuthenticatedImageProps) => {
  // Not under ["assets"], which every write reloads. A QR code changes with the reference, which `alt` names.
  const { data, error } = useEspaceQuery(
    ["assets-image", assetId, assetFileId ?? alt],
    () => loadImage(assetId, assetFileId),
    { noCache: true },
  );
  const url = useObjectUrl(data ?? null);
  if (url) return <img src={url} alt={alt} width={width} height={height} className={className} />;

  const failure = error ? `Image indisponible : ${error.message}` : undefined;
  return (
    <span
      role="img"
      aria-label={alt}
      aria-busy={!error}
      title={failure}
      style={{ width, aspectRatio: `${width} / ${height}` }}
      className={`@container wrap-anywhere grid place-items-center max-w-full overflow-hidden bg-line/60 text-muted text-xs ${className}`}
    >
      {failure && (
        <>
          {/* A thumbnail has no room for the sentence. */}
          <ImageOff size={20} strokeWidth={1.75} aria-hidden className="@min-[7rem]:hidden" />
          <span className="@max-[7rem]:sr-only">{failure}</span>
        </>
      )}
    </span>
  );
};

/** Whatever was stored, the picture’s address never serves a page: an `img` tells the raster formats apart itself. */
const loadImage = async (uid: string, fileId: number | undefined) => {
  const blob = await (fileId === undefined ? assetsApi.qrCodeBlob(uid) : assetsApi.fileBlob(uid, fileId));
  return new Blob([blob], { type: /^image\/(jpeg|webp)$/.test(blob.type) ? blob.type : "image/png" });
};
