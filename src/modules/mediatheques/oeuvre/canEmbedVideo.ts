import { apiBaseUrl } from "@/core/api/transport/apiUrl";
import { currentLocationUrl } from "@/core/shell/nativeBridge";

const protocols = import.meta.env.MODE === "production" ? ["https:"] : ["https:", "http:"];

/**
 * Whether a video may play inside the page. Its frame runs scripts under their own origin: with the application's or
 * the API's, they would get out of the frame.
 */
export const canEmbedVideo = (address: string) => {
  if (!URL.canParse(address)) return false;
  const { protocol, origin } = new URL(address);
  const ownOrigins = [window.location, currentLocationUrl(), new URL(apiBaseUrl())].map((own) => own.origin);
  return protocols.includes(protocol) && !ownOrigins.includes(origin);
};
