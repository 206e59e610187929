/*
 * Runs `pictureAccess` over a table of addresses, declared sources and expected answers, with the
 * API base set to one fixed origin. Many refused addresses differ from an accepted one by a single
 * detail, such as the scheme, the width or a query string.
 */
import { expect, test, vi } from "vitest";
import { pictureAccess } from "./pictureAddress";

const api = "https://api.brevantil.test";

// `..b` passes because only whole segments of one or two dots are refused. The names of 43 and 42
// letters show that the length must be exact.
test.each([
  ["https://image.tmdb.org/t/p/w342/a_B-1.jpg", undefined, "public"],
  ["https://image.tmdb.org/t/p/w342/a_B-1.jpg", "private", null],
  ["https://image.tmdb.org/t/p/w500/a.jpg", "tmdb", null],
  ["http://image.tmdb.org/t/p/w342/a.jpg", "tmdb", null],
  ["https://image.tmdb.org/t/p/w342/a.jpg?x", "tmdb", null],
  ["https://image.tmdb.org.evil.test/t/p/w342/a.jpg", "tmdb", null],
  [`${api}/image/compte/a/b.png`, "private", "private"],
  [`${api}/image/compte/a/b.png`, "tmdb", null],
  [`${api}/image/a/../b`, "private", null],
  [`${api}/image/a/x/../y`, "private", null],
  [`${api}/image/a/./b`, "private", null],
  [`${api}/image/a//b`, "private", null],
  [`${api}/image/a/..`, "private", null],
  [`${api}/image/a/..b`, "private", "private"],
  [`${api}/api/mediatheques/media/12`, null, "private"],
  [`${api}/api/mediatheques/media/012`, null, null],
  [`${api}/api/mediatheques/media/12?x=1`, null, null],
  [`${api}/mediatheques-reader-media/${"a".repeat(43)}`, "private", "private"],
  [`${api}/mediatheques-reader-media/${"a".repeat(42)}`, "private", null],
  [`https://user@api.brevantil.test/api/mediatheques/media/12`, "private", null],
  [`${api}.evil.test/api/mediatheques/media/12`, "private", null],
  ["/api/mediatheques/media/12", "private", null],
] as const)("%s from %s: %s", (src, source, access) => {
  // Set before the call, which looks up the API base while it runs.
  vi.stubEnv("NEXT_PUBLIC_API_URL", api);
  expect(pictureAccess(src, source)).toBe(access);
});
