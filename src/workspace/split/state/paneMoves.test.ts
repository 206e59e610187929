/*
 * Checks the pure functions that turn one split state into the next: opening and refreshing pages,
 * closing panes and placing modules. States are built with the fixtures, and the results are
 * compared by URL, by layout and active pane, or by `visit`, the id that tells two openings of one
 * address apart.
 */
import { beforeEach, expect, test, vi } from "vitest";
import type { SplitModuleChoice } from "../chooser/moduleChoices";
import { closePane } from "./closePane";
import { navigateInPane, refreshPane } from "./paneHistory";
import { openWithModule, placeModule } from "./placeModule";
import { paneAt, splitWith } from "./splitFixtures";
import {
  emptyPane,
  type PaneHistory,
  type PaneId,
  paneIds,
  type SplitLayout,
  type SplitWorkspaceState,
} from "./splitWorkspaceState";

const urls = ({ entries }: PaneHistory) => entries.map(({ url }) => url);
/** What each pane shows, in their order. */
const contents = ({ panes }: SplitWorkspaceState) =>
  paneIds.map((pane) => panes[pane].entries[panes[pane].index]?.url ?? panes[pane].mode);

// openWithModule reads the stored ratios, so these tests need a storage, here one that holds
// nothing.
beforeEach(() => vi.stubGlobal("localStorage", { getItem: () => null }));

test("a pane keeps its eight last pages, each with what was typed in it", () => {
  // The ninth page would have index 8; trimming starts at 8 - 8 + 1 = 1, which drops the first
  // page and leaves the new one at index 7.
  const pages = ["a", "b", "c", "d", "e", "f", "g", "h"].map((name) => `/espace/${name}`);
  const full = splitWith({ one: paneAt(...pages) });
  const { one } = navigateInPane(full, "one", "/espace/i", false).panes;
  expect(urls(one)).toEqual([...pages.slice(1), "/espace/i"]);
  expect(one.index).toBe(7);
  // Compares the visits too: a new id would mean a page mounted afresh, without what was typed.
  expect(one.entries.slice(0, 7)).toEqual(full.panes.one.entries.slice(1));
});

test("a page that is opened drops those ahead of it, and is a new one even at their address", () => {
  // The pane stands on the first of its two pages, so the second lies ahead.
  const split = splitWith({ one: { ...paneAt("/espace/crm", "/espace/crm/nouveau"), index: 0 } });
  const { one } = navigateInPane(split, "one", "/espace/crm/nouveau", false).panes;
  expect(urls(one)).toEqual(["/espace/crm", "/espace/crm/nouveau"]);
  expect(one.entries[1]?.visit).not.toBe(split.panes.one.entries[1]?.visit);
});

test("only a page that is opened makes its pane the active one", () => {
  const split = splitWith({ two: paneAt("/espace/rh/paie") });
  // The first call replaces the current page, as a redirect does, and must leave pane one active.
  const activeAfter = (replace: boolean) => navigateInPane(split, "two", "/espace/rh", replace).active;
  expect([activeAfter(true), activeAfter(false)]).toEqual(["one", "two"]);
});

test("starting a page afresh leaves the one behind it as it is", () => {
  const split = splitWith({ one: paneAt("/espace/crm/nouveau", "/espace/crm/12") });
  const [form, contact] = refreshPane(split, "one").panes.one.entries;
  // The very same object, not just an equal one: the array is copied, its other entries aren't.
  expect(form).toBe(split.panes.one.entries[0]);
  // A random UUID has only hexadecimal digits and hyphens, so it can't contain this word.
  expect(contact).toEqual({ url: "/espace/crm/12", visit: expect.not.stringContaining("visite") });
});

// The last column lists the panes after closing: the remaining pages move up to fill the first
// ones, in order.
test.each<[SplitLayout, PaneId, SplitLayout, string]>([
  ["grid", "two", "three-left", "1 3 4 empty"],
  ["grid", "four", "three-top", "1 2 3 empty"],
  ["three-left", "one", "rows", "2 3 empty empty"],
  ["three-left", "three", "columns", "1 2 empty empty"],
  ["three-top", "one", "rows", "2 3 empty empty"],
  ["three-top", "three", "columns", "1 2 empty empty"],
  ["rows", "one", "single", "2 empty empty empty"],
])("in the layout %s, closing pane %s gives the layout %s with %s", (layout, closed, layoutAfter, pages) => {
  const count = { grid: 4, "three-left": 3, "three-top": 3, rows: 2, columns: 2, single: 1 }[layout];
  const shown = paneIds.map((pane, index) => [pane, index < count ? paneAt(`/espace/${index + 1}`) : emptyPane]);
  // The closed pane is the active one, so its place among those left is -1 and the choice falls
  // back to pane one.
  const split = splitWith(Object.fromEntries(shown), { layout, active: closed });
  const left = closePane(split, closed);
  expect(left).toMatchObject({ layout: layoutAfter, active: "one" });
  expect(left && contents(left).join(" ").replaceAll("/espace/", "")).toBe(pages);
});

// No other pane holds a page here, so nothing would be left to show.
test("closing the last page ends the split view", () => expect(closePane(splitWith({}), "one")).toBeNull());

// A layout grows when it has no place for the pane, and otherwise stays as it is.
test.each<[SplitLayout, PaneId, SplitLayout]>([
  ["single", "two", "columns"],
  ["columns", "three", "three-left"],
  ["rows", "three", "three-top"],
  ["three-top", "three", "three-top"],
  ["rows", "four", "grid"],
  ["rows", "one", "rows"],
])("in the layout %s, a module for pane %s makes it %s", (layout, pane, layoutAfter) => {
  // Starts with pane one maximized: unless that is cleared, a module placed elsewhere would stay
  // out of sight.
  const placed = placeModule(splitWith({}, { layout, maximized: "one" }), pane, "/espace/rh");
  expect(placed).toMatchObject({ layout: layoutAfter, active: pane, maximized: null });
});

const crm: SplitModuleChoice = {
  code: "crm",
  label: "CRM",
  pathname: "/espace/crm",
  url: "/espace/crm",
  maintenance: false,
};

// The page that was alone goes to pane one, or to pane two when the module takes pane one. A page
// of the same module leaves an empty pane instead, and no page at all leaves the chooser.
test.each<[string, string | null, PaneId, SplitLayout, string[]]>([
  ["beside the page", "/espace/ventes", "two", "columns", ["/espace/ventes", "/espace/crm", "empty", "empty"]],
  ["before the page", "/espace/ventes", "one", "columns", ["/espace/crm", "/espace/ventes", "empty", "empty"]],
  ["for one of its own pages", "/espace/crm/12", "four", "grid", ["empty", "empty", "empty", "/espace/crm"]],
  ["without any page", null, "three", "three-left", ["chooser", "empty", "/espace/crm", "empty"]],
])("a module splits the view %s", (_, url, pane, layout, shown) => {
  const split = openWithModule(url === null ? null : { url, visit: "seule" }, pane, crm, crm.pathname);
  expect(split).toMatchObject({ layout, active: pane });
  expect(contents(split)).toEqual(shown);
});
