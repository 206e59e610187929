/*
 * Converts between the state of the split view and a query string that can be shared. Reading
 * accepts the current parameter names and the earlier ones, while writing uses only the current
 * ones. An address holds the current page of a pane but not the pages behind it, so a parsed pane
 * has at most one entry. Serialized strings are also compared for equality when a history entry is
 * restored, so the same panes must give the same string.
 */
import { pathOf } from "@/core/navigation/appPaths";
import { readSplitRatio } from "../panes/splitRatio";
import { addressOf, normalizePaneUrl } from "./paneUrl";
import {
  chooserPane,
  currentEntry,
  emptyPane,
  leadingEntry,
  type PaneHistory,
  type PaneId,
  paneIds,
  routePane,
  type SplitWorkspaceState,
  splitLayouts,
} from "./splitWorkspaceState";

const marker = "split";
const paneParams = { one: "split-left", two: "split-right", three: "split-pane3", four: "split-pane4" };
/**
 * Parameters that serializing writes have to be listed here, or stripping would leave them in the
 * page's own address.
 */
const params = [
  marker,
  ...Object.values(paneParams),
  "split-active",
  "split-layout",
  "split-ratio",
  "split-row-ratio",
  "split-maximized",
  "split-chooser",
  "split-empty",
];

/** Legacy parameter names, which saved links may still use. */
const earlierName = (param: string) => `__brevantil_${param.replaceAll("-", "_")}`;

/** Legacy URLs could leave the panes to the history entry. */
export const leavesPanesToHistory = ({ searchParams }: URL) =>
  !searchParams.has(marker) && searchParams.get(earlierName(marker)) === "2";

export const readPaneId = (value: unknown): PaneId | null => {
  if (value === "left") return "one";
  if (value === "right") return "two";
  return paneIds.find((pane) => pane === value) ?? null;
};

/** Parses the panes in a URL; null when it has none or is incomplete. */
export const parseSplitUrl = ({ searchParams }: URL): SplitWorkspaceState | null => {
  // The current marker, whatever its value, rules out the earlier names, so the two sets are never
  // mixed in one reading.
  const isEarlier = !searchParams.has(marker);
  const nameOf = (param: string) => (isEarlier ? earlierName(param) : param);
  const read = (param: string) => searchParams.get(nameOf(param));
  if (read(marker) !== (isEarlier ? "1" : "3")) return null;

  const readList = (param: string) => searchParams.getAll(nameOf(param)).map(readPaneId);
  const choosers = readList("split-chooser");
  const empties = readList("split-empty");
  const withoutPage = [...choosers, ...empties];
  // An unknown pane name, or a pane named twice across both lists, makes the address invalid.
  if (withoutPage.includes(null) || new Set(withoutPage).size < withoutPage.length) return null;

  const readPane = (pane: PaneId): PaneHistory | null => {
    const address = read(paneParams[pane]);
    if (address) {
      // A pane can't have a page and also be listed without one. The visit comes from pane and
      // URL, as in `two /espace/ventes`, so parsing the same address again gives the same visit.
      const url = withoutPage.includes(pane) ? null : normalizePaneUrl(address);
      return url ? routePane({ url, visit: `${pane} ${url}` }) : null;
    }
    if (choosers.includes(pane)) return chooserPane;
    // Panes three and four may go unmentioned and are then empty; one and two must be described.
    return empties.includes(pane) || pane === "three" || pane === "four" ? emptyPane : null;
  };
  const [one, two, three, four] = paneIds.map(readPane);
  if (!one || !two || !three || !four) return null;

  return {
    enabled: true,
    active: readPaneId(read("split-active")) ?? "one",
    layout: splitLayouts.find((layout) => layout === read("split-layout")) ?? "columns",
    ratio: readSplitRatio(read("split-ratio")),
    rowRatio: readSplitRatio(read("split-row-ratio")),
    maximized: readPaneId(read("split-maximized")),
    panes: { one, two, three, four },
  };
};

/** The URL without the split view’s parameters. */
export const stripSplitParams = (address: URL) => {
  // Works on a copy, so the caller's address keeps its parameters.
  const page = new URL(address);
  for (const name of params.flatMap((param) => [param, earlierName(param)])) {
    // Deleting an absent name would still re-encode the query, turning `%20` into `+`, so only
    // names that are present are deleted.
    if (page.searchParams.has(name)) page.searchParams.delete(name);
  }
  return pathOf(page);
};

/** The URL that restores the panes; its path is that of the active pane’s page. */
export const serializeSplitUrl = (split: SplitWorkspaceState) => {
  const leadingUrl = leadingEntry(split)?.url ?? "/espace";
  // The leading page's own query, such as `tri=nom`, stays in front. Its fragment is dropped,
  // because only path and query are taken over.
  const { pathname, searchParams } = addressOf(stripSplitParams(addressOf(leadingUrl)));

  searchParams.set(marker, "3");
  for (const pane of paneIds) {
    const entry = currentEntry(split.panes[pane]);
    // Panes without a page share one parameter per mode, hence `append`: with `set`, `four` would
    // overwrite `three` when both are empty.
    if (entry) searchParams.set(paneParams[pane], entry.url);
    else searchParams.append(`split-${split.panes[pane].mode}`, pane);
  }
  searchParams.set("split-active", split.active);
  searchParams.set("split-layout", split.layout);
  searchParams.set("split-ratio", String(split.ratio));
  searchParams.set("split-row-ratio", String(split.rowRatio));
  if (split.maximized) searchParams.set("split-maximized", split.maximized);
  return `${pathname}?${searchParams}`;
};
