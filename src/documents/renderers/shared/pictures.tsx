import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { Image } from "@/core/navigation/Image";
import type { CvContent } from "../../records/cv";
import { cvFieldText } from "./infoRows";

/** The address of a stored photo or signature; null for a blank path. */
export const pictureUrl = (path: unknown) => dodiVozodaraURL("tasmio", cvFieldText(path) || null);

/** The portrait, cropped to fill its parent, or null for a CV without one. `size` is its intrinsic size in pixels. */
export const renderPhoto = ({ photo }: CvContent, size = 180) => {
  const src = pictureUrl(photo);
  return src ? <Image className="cv-photo" src={src} alt="Photo" width={size} height={size} /> : null;
};
