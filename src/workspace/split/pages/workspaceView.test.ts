import { expect, test } from "vitest";
import { paneAt, splitWith } from "../state/splitFixtures";
import { serializeSplitUrl } from "../state/splitUrl";
import type { PaneEntry, PaneHistory, SplitWorkspaceState } from "../state/splitWorkspaceState";
import { followLocation, framesOf, type WorkspaceView } from "./workspaceView";

/** An entry of the browser's history, known by a letter. */
const entry = (key: string, url: string, split?: SplitWorkspaceState) => {
  const { pathname, search } = new URL(url, "https://hanta.brevantil.test");
  return { key, pathname, search, hash: "", state: { brevantilSplitWorkspace: split }, mask: undefined };
};
const splitEntry = (key: string, split: SplitWorkspaceState) => entry(key, serializeSplitUrl(split), split);

const follow = (...entries: ReturnType<typeof entry>[]) =>
  entries.reduce<WorkspaceView | null>((view, location) => followLocation(view, location), null) as WorkspaceView;

/** What is alive: the visits, the one in sight marked. */
const alive = (view: WorkspaceView) =>
  framesOf(view).flatMap(({ page, isCurrent }) => (page ? `${page.visit}${isCurrent ? "*" : ""}` : []));

const form = { url: "/espace/crm/nouveau", visit: "a" };
const split = splitWith(
  { one: { mode: "route", entries: [form], index: 0 }, two: paneAt("/espace/ventes") },
  { active: "two" },
);

test("a page goes into its pane, and comes out of it, with what was typed there", () => {
  const singlePage = entry("a", form.url);
  expect(alive(follow(singlePage))).toEqual(["a*"]);
  expect(alive(follow(singlePage, splitEntry("b", split)))).toEqual(["a*", "visite de /espace/ventes*"]);
  expect(alive(follow(singlePage, splitEntry("b", split), entry("c", "/espace/ventes")))).toEqual([
    "a",
    "visite de /espace/ventes*",
  ]);
});

test("pages that follow each other alone stay inside the same module", () =>
  expect(alive(follow(entry("a", "/espace/crm"), entry("b", "/espace/crm/12")))).toEqual(["a*"]));

test("a page that opens alone leaves those of the panes as they are", () => {
  const left = [splitEntry("b", split), entry("c", "/espace/ventes")];
  expect(alive(follow(...left, entry("d", "/espace/rh")))).toEqual(["a", "visite de /espace/ventes", "d*"]);
  expect(alive(follow(...left, entry("d", "/espace/rh"), splitEntry("e", split)))).toEqual([
    "a*",
    "visite de /espace/ventes*",
    "d",
  ]);
});

test.each([
  ["has replaced its URL stays", {}, "/espace/ventes/nouveau?id=7"],
  ["was led to another URL goes back too", { step: "7" }, "/espace/ventes/nouveau"],
])("going back elsewhere, a page that %s", (_, change, url) => {
  const quote = { url: "/espace/ventes/nouveau", visit: "devis" };
  const savedQuote = { url: `${quote.url}?id=7`, visit: quote.visit, ...change };
  const paneWith = (page: PaneEntry): PaneHistory => ({ mode: "route", entries: [page], index: 0 });
  const before = splitEntry("b", splitWith({ two: paneWith(quote) }));
  const after = splitEntry("c", splitWith({ one: paneAt("/espace/crm/12"), two: paneWith(savedQuote) }));
  const { split: shown, isHistoryBehind } = followLocation(follow(before, after), before, true);
  expect(shown?.panes.two.entries).toMatchObject([{ url }]);
  expect(isHistoryBehind).toBe(url !== quote.url);
});

test("a page keeps the URL that it has replaced, from alone to a pane and back", () => {
  const alone = entry("a", form.url);
  const saved = { ...form, url: `${form.url}?id=7` };
  const inPane = splitEntry("b", splitWith({ one: { mode: "route", entries: [saved], index: 0 } }));
  expect(followLocation(follow(alone, inPane), alone, true).singlePage).toEqual(saved);
  const left = follow(splitEntry("b", { ...split, active: "one" }), entry("c", saved.url));
  expect(left.lastSplit?.panes.one.entries).toEqual([saved]);
});

test("an address whose panes can't be read shows its own page", () =>
  expect(follow(entry("a", "/espace/crm?tri=nom&split=3&split-left=/comptes"))).toMatchObject({
    split: null,
    singlePage: { url: "/espace/crm?tri=nom" },
  }));
