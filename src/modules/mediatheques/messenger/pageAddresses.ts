import type { MessengerPageLink } from "../records/messengerPage";

/** The address if it is an https one; what comes from the social network may be anything. */
const parseHttps = (address: string | undefined) => {
  const url = address && URL.canParse(address) ? new URL(address) : null;
  return url?.protocol === "https:" ? url : null;
};

export const securePicture = (address: string | undefined) => parseHttps(address)?.href;

/** The Page's public address: the one that its profile gives, as long as it stays on the social network. */
export const facebookPageUrl = ({ pageId, profile }: Pick<MessengerPageLink, "pageId" | "profile">) => {
  const link = parseHttps(profile?.link);
  return link && /(^|\.)facebook\.com$/.test(link.hostname)
    ? link.href
    : `https://www.facebook.com/${encodeURIComponent(pageId)}`;
};
