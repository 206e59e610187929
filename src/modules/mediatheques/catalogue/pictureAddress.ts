import { apiBaseUrl } from "@/core/api/transport/apiUrl";
import type { MediathequeImageSource } from "../records/catalogue";

const filmDatabasePicture = /^https:\/\/image\.tmdb\.org\/t\/p\/(?:w185|w342|w780)\/[\w.-]+$/;

const privatePaths = [
  /^\/image\/[\w-]+(?:\/(?!\.{1,2}(?:\/|$))[\w.-]+)+$/,
  /^\/api\/mediatheques\/media\/[1-9]\d*$/,
  /^\/mediatheques-reader-media\/[\w-]{43}$/,
];

const privatePathOf = (src: string) => {
  const base = apiBaseUrl();
  if (!URL.canParse(base) || new URL(base).origin !== base || !src.startsWith(`${base}/`)) return null;
  const path = src.slice(base.length);
  return privatePaths.some((accepted) => accepted.test(path)) ? path : null;
};

/**
 * How a picture may be loaded: straight from the film database, or with the person's session. Null for any other
 * address. The text itself is checked, not the parsed URL, which has already resolved its ".." segments.
 */
export const pictureAccess = (src: string, source?: MediathequeImageSource | null) => {
  if (source !== "private" && filmDatabasePicture.test(src)) return "public";
  return source !== "tmdb" && privatePathOf(src) ? "private" : null;
};
