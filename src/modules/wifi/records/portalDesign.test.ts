/*
 * Checks that a portal design is read only when it is whole. One test adds unknown keys and
 * expects them to be dropped; the other feeds malformed values and expects null. Both start from
 * the same valid design.
 */
import { expect, test } from "vitest";
import { byPortalPage, portalEngine, readWifiPortalDesign } from "./portalDesign";

/**
 * Each page's HTML is its own name, so two swapped pages would fail the comparison.
 */
const pages = byPortalPage((page) => ({ html: page, css: "" }));
const design = { engine: portalEngine, version: 1, projectData: { pages: [] }, pages };

test("a design is read without its unknown keys", () => {
  // Unknown keys are placed at three depths: `author` on the design, `js` inside a page and `help`
  // among the pages. The schema must strip all of them for the result to equal `design`.
  const portalDesign = { ...design, author: "Hanta", pages: { ...pages, home: { ...pages.home, js: "" }, help: {} } };
  expect(readWifiPortalDesign({ portalDesign })).toEqual(design);
});

// Apart from the first row, each case spoils one part of the valid design, so a result other than
// null points to the rule that stopped working.
test.for([
  ["nothing", undefined],
  ["another engine", { ...design, engine: "blocks" }],
  ["version 2", { ...design, version: 2 }],
  ["a list as its project", { ...design, projectData: [] }],
  ["a missing page", { ...design, pages: { ...pages, status: undefined } }],
  ["CSS that isn’t text", { ...design, pages: { ...pages, login: { html: "", css: null } } }],
])("%s is no design", ([, portalDesign]) => {
  // The first element of a row only fills `%s` in the test's title, hence the skipped position in
  // the parameters.
  expect(readWifiPortalDesign({ portalDesign })).toBeNull();
});
