import { localBuildSettings, localSettings } from "../../scripts/localSettings";

export const platformDomain = new URL(localBuildSettings.NEXT_PUBLIC_DOMAIN).host;

/** A workspace's own host, as the application names the one that it stands on. */
export const espaceOrigin = (sousDomaine: string) => `https://${sousDomaine}.${platformDomain}`;

/** A page's URL for an e-mail. Never on the request's origin: a stranger would lead people to a site of theirs. */
export const pageUrl = (path: string) => `http://127.0.0.1:${localSettings.pagePort}${path}`;
