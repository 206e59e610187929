/*
 * Checks that texts which a URL parser would drop, resolve or split still reach the results page
 * as one segment.
 */
import { expect, test } from "vitest";
import { catalogueSearchPath } from "./catalogueSearchPath";

test.each(["", ".", "..", "24/7"])("a search for %j keeps its segment in the address", (text) => {
  const { pathname } = new URL(catalogueSearchPath(text), "https://brevantil.test");
  // Without a match the segment is empty, so the next expectation fails.
  const [, segment = ""] = pathname.match(/^\/espace\/mediatheques\/recherche\/([^/]+)$/) ?? [];
  expect(segment).not.toBe("");
  expect(decodeURIComponent(segment).trim()).toBe(text);
});
