/*
 * Checks the small pure rules behind a work's page: reading addresses, choosing and turning the
 * gallery, wording durations and deciding which videos may be embedded. Most cases are tables of
 * inputs and results, with the edge cases among them.
 */
import { expect, test, vi } from "vitest";
import type { CatalogueWorkDetails } from "../records/workDetails";
import { canEmbedVideo } from "./canEmbedVideo";
import { chooseGallery, stepAround } from "./gallery";
import { parseWorkReference } from "./parseWorkReference";
import { formatDuration } from "./workTexts";

// "toString" finds a function inherited by the plural table, which must match no known type. "1e3"
// must be refused although Number would read it as 1000.
test.each([
  ["movies", "12", { entityType: "movie", entityId: 12 }],
  ["series", "3", { entityType: "serie", entityId: 3 }],
  ["episode", "77", { entityType: "episode", entityId: 77 }],
  ["film", "12", null],
  ["toString", "12", null],
  ["movie", "0", null],
  ["movie", "1e3", null],
])("the address %s/%s names %j", (type, id, reference) => {
  expect(parseWorkReference(type, id)).toEqual(reference);
});

// The pictures are passed in reverse order of preference, so that taking the first one would fail.
test("the gallery holds the posters, else the stills, else all pictures", () => {
  const picture = (kind: "poster" | "still" | "backdrop", url: string) => ({ kind, url, source: "private" }) as const;
  const [poster, still, backdrop] = [picture("poster", "p"), picture("still", "s"), picture("backdrop", "b")];
  const galleryOf = (...images: CatalogueWorkDetails["images"]) => chooseGallery(images);
  expect(galleryOf(backdrop, still, poster)).toEqual([poster]);
  expect(galleryOf(backdrop, still, still)).toEqual([still, still]);
  expect(galleryOf(backdrop)).toEqual([backdrop]);
  expect(galleryOf()).toEqual([]);
});

// With two pictures, a step back from 0 gives (0 - 1 + 2) % 2 = 1, and a step on from 1 gives 0.
test("the gallery turns around at both ends", () => {
  expect([stepAround(0, -1, 2), stepAround(1, 1, 2), stepAround(0, 1, 2)]).toEqual([1, 0, 1]);
});

test.each([
  [0, "0 min"],
  [45, "45 min"],
  [60, "1 h"],
  [135, "2 h 15 min"],
])("%i minutes read %s", (minutes, text) => {
  expect(formatDuration(minutes)).toBe(text);
});

// The API's and the application's own origins are refused whatever the path. The last address has
// no scheme, so it can't be parsed on its own.
test.each([
  ["https://videos.test/embed/1", true],
  ["https://api.brevantil.test/embed/1", false],
  ["https://app.brevantil.test/espace", false],
  ["javascript:alert(1)", false],
  ["data:text/html,x", false],
  ["//videos.test/embed/1", false],
])("the video at %s plays inside the page: %s", (address, isEmbedded) => {
  vi.stubEnv("NEXT_PUBLIC_API_URL", "https://api.brevantil.test");
  // A URL stands in for the location, since it offers the origin that the rule compares.
  vi.stubGlobal("window", { location: new URL("https://app.brevantil.test/espace/mediatheques") });
  expect(canEmbedVideo(address)).toBe(isEmbedded);
});
