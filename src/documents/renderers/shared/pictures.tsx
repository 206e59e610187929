import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { apiBaseUrl } from "@/core/api/transport/apiUrl";
import { Image } from "@/core/navigation/Image";
import type { CvContent } from "../../records/cv";
import { cvFieldText } from "./infoRows";

/** A picture on another server would tell that server who reads the document. */
const isOwnPicture = (url: string) => !/^https?:/i.test(url) || new URL(url).origin === new URL(apiBaseUrl()).origin;

/** The address of a stored photo or signature; null for a blank path, and for a picture on another server. */
export const pictureUrl = (path: unknown) => {
  const url = dodiVozodaraURL("tasmio", cvFieldText(path) || null);
  return url && isOwnPicture(url) ? url : null;
};

/** The portrait, cropped to fill its parent, or null for a CV without one. `size` is its intrinsic size in pixels. */
export const renderPhoto = ({ photo }: CvContent, size = 180) => {
  const src = pictureUrl(photo);
  return src ? <Image className="cv-photo" src={src} alt="Photo" width={size} height={size} /> : null;
};
