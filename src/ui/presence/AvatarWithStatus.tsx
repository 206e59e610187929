/*
 * Shows a picture, or initials on a colour derived from the name, with an optional presence dot on
 * top. The picture gives way to the initials when there is none, when images are not allowed or
 * when its address has failed to load. The status comes from the props if given, else from the
 * presence context.
 */
import { type CSSProperties, useState } from "react";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { Image } from "@/core/navigation/Image";
import { avatarIdentity } from "./avatarIdentity";
import { PresenceDot } from "./PresenceDot";
import { usePresenceOptional } from "./PresenceProvider";
import type { PresenceStatus } from "./presenceRecords";

type AvatarWithStatusProps = {
  photoProfil?: string | null;
  name?: string | null;
  utilisateurId?: number | null;
  /** In place of the known presence of `utilisateurId`; null shows none. */
  status?: PresenceStatus | null;
  /**
   * In pixels. The initials take a third of it, but at least 10: a size of 40 gives 13, and 24
   * gives 10.
   */
  size?: number;
  className?: string;
  imgClassName?: string;
  placeholderClassName?: string;
  showStatus?: boolean;
  /**
   * Asks for the dot just as showStatus does; one of the two is enough.
   */
  badge?: boolean;
  allowImage?: boolean;
  shape?: "circle" | "square" | "rounded";
  style?: CSSProperties;
  imageStyle?: CSSProperties;
};

/**
 * Numbers are pixels, whatever the avatar's size.
 */
const radiusByShape = { circle: "50%", square: 4, rounded: 12 };

/**
 * The picture of a person or of a workspace, or else its initials; with a dot that tells whether they are there. Screen
 * readers hear the dot alone, since the name stands beside it or names the control around it.
 */
export const AvatarWithStatus = ({
  photoProfil,
  name,
  utilisateurId,
  status,
  size = 40,
  className = "",
  imgClassName = "",
  placeholderClassName = "",
  showStatus = false,
  badge = false,
  allowImage = true,
  shape = "circle",
  style,
  imageStyle,
}: AvatarWithStatusProps) => {
  // Null outside a provider: the avatar still works there and shows only a status given by its
  // props.
  const presence = usePresenceOptional();
  // Holds the failed address rather than a flag, so a new picture is tried without any reset.
  const [brokenUrl, setBrokenUrl] = useState<string | null>(null);
  const { initials, color } = avatarIdentity(name);

  const url = photoProfil && allowImage ? dodiVozodaraURL("compte", photoProfil) : null;
  // A missing id is skipped here, because getStatus throws on an id that is not valid.
  const knownStatus = utilisateurId ? presence?.getStatus(utilisateurId) : null;
  // Undefined means that the caller leaves the choice to the known presence, while null hides the
  // dot.
  const shownStatus = showStatus || badge ? (status === undefined ? knownStatus : status) : null;
  const frame = { width: size, height: size, borderRadius: radiusByShape[shape] };

  return (
    <span className={`relative inline-block shrink-0 ${className}`} style={{ ...frame, ...style }}>
      {url && url !== brokenUrl ? (
        <Image
          src={url}
          alt=""
          className={`size-full object-cover ${imgClassName}`}
          style={{ borderRadius: frame.borderRadius, ...imageStyle }}
          onError={() => setBrokenUrl(url)}
        />
      ) : (
        <span
          aria-hidden
          className={`grid size-full select-none place-items-center font-semibold text-white leading-none ${placeholderClassName}`}
          style={{ borderRadius: frame.borderRadius, background: color, fontSize: Math.max(10, Math.floor(size / 3)) }}
        >
          {initials}
        </span>
      )}
      {shownStatus && <PresenceDot status={shownStatus} avatarSize={size} isCircle={shape === "circle"} />}
    </span>
  );
};
