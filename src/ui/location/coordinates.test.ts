/*
 * Checks what counts as a position or a share link: both separators, the typographic minus and the
 * limits themselves pass, while a mere space between the numbers or a missing half gives null.
 */
import { expect, test } from "vitest";
import { findGoogleMapsShareLink, parseCoordinates } from "./coordinates";

test.each([
  ["-18.8792, 47.5079", -18.8792, 47.5079],
  ["\u221218.8792;47.5079", -18.8792, 47.5079],
  ["+.5 , 47", 0.5, 47],
  ["90,-180", 90, -180],
])("%s is a position", (text, latitude, longitude) => expect(parseCoordinates(text)).toEqual({ latitude, longitude }));

// "1000.5, 3" already fails the pattern, which takes three digits before the point; "91, 0" fails
// the limits.
test.each(["91, 0", "0, 181", "1000.5, 3", "18.9 47.5", "", "18.9,"])("%j is none", (text) =>
  expect(parseCoordinates(text)).toBeNull(),
);

test("a share link is found in the text that phones put around it", () =>
  expect(findGoogleMapsShareLink("Épicerie Hanta HTTPS://maps.app.goo.gl/aB_1-c?g_st=ic à demain")).toBe(
    "HTTPS://maps.app.goo.gl/aB_1-c?g_st=ic",
  ));
