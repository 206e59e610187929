/*
 * Checks how the view follows the browser's history, without rendering anything. Each test folds a
 * list of history entries through `followLocation`, starting from null, and compares the frames
 * that stay mounted. Pages are told apart by their visit, so an expected "a*" means that the same
 * instance is kept and in sight, not merely that its URL is shown.
 */
import { expect, test } from "vitest";
import { paneAt, splitWith } from "../state/splitFixtures";
import { serializeSplitUrl } from "../state/splitUrl";
import type { PaneEntry, PaneHistory, SplitWorkspaceState } from "../state/splitWorkspaceState";
import { followLocation, framesOf, type WorkspaceView } from "./workspaceView";

/** An entry of the browser's history, known by a letter. */
const entry = (key: string, url: string, split?: SplitWorkspaceState) => {
  // The base only lets a relative URL be parsed; the path and the search are all that is kept.
  const { pathname, search } = new URL(url, "https://hanta.brevantil.test");
  return { key, pathname, search, hash: "", state: { brevantilSplitWorkspace: split }, mask: undefined };
};
/**
 * The panes go into both the address and the history state.
 */
const splitEntry = (key: string, split: SplitWorkspaceState) => entry(key, serializeSplitUrl(split), split);

/**
 * The last entry given is the one in sight; those before it stay mounted but hidden.
 */
const paneOf = (...entries: PaneEntry[]): PaneHistory => ({ mode: "route", entries, index: entries.length - 1 });
const form = { url: "/espace/crm/nouveau", visit: "a" };
/**
 * Only visit "a" has unsaved work. A first page takes its history key as its visit, so `entry("a",
 * …)` and `paneOf(form)` mean the same page.
 */
const holdsWork = (visit: string) => visit === form.visit;

/**
 * Every step counts as a new navigation, not a return. Tests of Back call `followLocation`
 * themselves for the last step.
 */
const follow = (...entries: ReturnType<typeof entry>[]) =>
  entries.reduce<WorkspaceView | null>(
    (view, location) => followLocation(view, location, false, holdsWork),
    null,
  ) as WorkspaceView;

/** What is alive: the visits, the one in sight marked. */
const alive = (view: WorkspaceView) =>
  framesOf(view).flatMap(({ page, isCurrent }) => (page ? `${page.visit}${isCurrent ? "*" : ""}` : []));

const split = splitWith({ one: paneOf(form), two: paneAt("/espace/ventes") }, { active: "two" });

test("a page goes into its pane, and comes out of it, with what was typed there", () => {
  const singlePage = entry("a", form.url);
  expect(alive(follow(singlePage))).toEqual(["a*"]);
  // The single page is also in pane one, under the same key, so it yields one frame and not two.
  expect(alive(follow(singlePage, splitEntry("b", split)))).toEqual(["a*", "visite de /espace/ventes*"]);
  expect(alive(follow(singlePage, splitEntry("b", split), entry("c", "/espace/ventes")))).toEqual([
    "a",
    "visite de /espace/ventes*",
  ]);
});

// No pane holds "a", so its visit is reused even though the path changes.
test("pages that follow each other alone stay inside the same module", () =>
  expect(alive(follow(entry("a", "/espace/crm"), entry("b", "/espace/crm/12")))).toEqual(["a*"]));

test("a page that opens alone leaves those of the panes as they are", () => {
  const left = [splitEntry("b", split), entry("c", "/espace/ventes")];
  // The page shown alone after the split is the one from pane two. As a pane still holds it,
  // `/espace/rh` can't reuse it and gets the visit "d".
  expect(alive(follow(...left, entry("d", "/espace/rh")))).toEqual(["a", "visite de /espace/ventes", "d*"]);
  expect(alive(follow(...left, entry("d", "/espace/rh"), splitEntry("e", split)))).toEqual([
    "a*",
    "visite de /espace/ventes*",
    "d",
  ]);
});

const list = { url: "/espace/crm", visit: "liste" };
/**
 * The same URL as the form under another visit: the empty copy that must give way.
 */
const again = { url: form.url, visit: "vide" };

test.each([
  ["alone", [splitEntry("b", split), entry("c", "/espace/ventes"), entry("d", "/espace/rh"), entry("e", form.url)]],
  ["in its pane", [{ one: paneOf(form, list) }, { one: paneOf(form, list, again) }]],
  ["in another pane", [{ one: paneOf(form, list) }, { one: paneOf(form, list), two: paneOf(again) }]],
  ["with the panes of before", [entry("a", form.url), { one: paneOf(again) }]],
  ["alone, from the pane that shows the same form", [{ one: paneOf(again), two: paneOf(form) }, entry("b", form.url)]],
])("unsaved work comes back when its URL is opened %s", (_, steps) => {
  // A step with a key is already a history entry; the others are sets of panes, keyed here by
  // their position.
  const entries = steps.map((step, place) => ("key" in step ? step : splitEntry(`${place}`, splitWith(step))));
  const shown = alive(follow(...entries)).filter((page) => page.endsWith("*"));
  // In the second case "vide" comes up at the end of pane one while "a" is hidden there with the
  // same URL, so the two swap places.
  expect(shown).toContain("a*");
  expect(shown).not.toContain("vide*");
});

// "c" is in no pane, so it goes on to `/espace/ventes`. The hidden page at that URL has no unsaved
// work and doesn't take its place.
test("a page without unsaved work opens anew", () =>
  expect(alive(follow(splitEntry("b", split), entry("c", "/espace/rh"), entry("d", "/espace/ventes")))).toEqual([
    "a",
    "visite de /espace/ventes",
    "c*",
  ]));

test("a page that is closed with its pane doesn’t stay behind the others", () => {
  const closed = splitEntry("c", splitWith({ one: paneAt("/espace/ventes") }));
  expect(alive(follow(entry("a", form.url), splitEntry("b", split), closed))).toEqual(["visite de /espace/ventes*"]);
});

test("going back to the page before a form that a pane holds leaves the form as it is", () => {
  const before = entry("a", "/espace/crm");
  const view = follow(before, entry("b", form.url), splitEntry("c", split), entry("d", form.url), before);
  // The key "a" already belongs to the form's frame, so the page gets a random visit and only its
  // mark can be checked.
  expect(alive(view)).toEqual(["a", "visite de /espace/ventes", expect.stringContaining("*")]);
});

// A page is matched by visit and step. Without a change both agree, and the newer `?id=7` wins
// over the history's URL; with step "7" they differ, and the older URL is restored.
test.each([
  ["has replaced its URL stays", {}, "/espace/ventes/nouveau?id=7"],
  ["was led to another URL goes back too", { step: "7" }, "/espace/ventes/nouveau"],
])("going back elsewhere, a page that %s", (_, change, url) => {
  const quote = { url: "/espace/ventes/nouveau", visit: "devis" };
  const savedQuote = { url: `${quote.url}?id=7`, visit: quote.visit, ...change };
  const before = splitEntry("b", splitWith({ two: paneOf(quote) }));
  const after = splitEntry("c", splitWith({ one: paneAt("/espace/crm/12"), two: paneOf(savedQuote) }));
  const { split: shown, isHistoryBehind } = followLocation(follow(before, after), before, true);
  expect(shown?.panes.two.entries).toMatchObject([{ url }]);
  // The history needs rewriting only when the view kept a newer URL than the entry has.
  expect(isHistoryBehind).toBe(url !== quote.url);
});

test("a page keeps the URL that it has replaced, from alone to a pane and back", () => {
  const alone = entry("a", form.url);
  const saved = { ...form, url: `${form.url}?id=7` };
  const inPane = splitEntry("b", splitWith({ one: paneOf(saved) }));
  // The single page still had the old URL; the new one is taken from the pane's frame with the
  // same visit.
  expect(followLocation(follow(alone, inPane), alone, true).singlePage).toEqual(saved);
  // The other direction: the page leaves pane one, changes its URL alone, and the remembered pane
  // takes it over.
  const left = follow(splitEntry("b", { ...split, active: "one" }), entry("c", saved.url));
  expect(left.lastSplit?.panes.one.entries).toEqual([saved]);
});

// The split parameters are dropped from the URL, while the page's own `tri=nom` remains.
test("an address whose panes can't be read shows its own page", () =>
  expect(follow(entry("a", "/espace/crm?tri=nom&split=3&split-left=/comptes"))).toMatchObject({
    split: null,
    singlePage: { url: "/espace/crm?tri=nom" },
  }));
