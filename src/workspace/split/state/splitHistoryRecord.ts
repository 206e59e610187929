/*
 * Turns the unknown value stored in a history entry back into typed panes, or rejects it whole.
 * Checks run from the record down through its panes to their entries, and a null at a lower level
 * makes the level above null too, so callers get a complete state or nothing. The earlier two-pane
 * form is rearranged into the current one and then passes the same checks.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import { highestRatio, lowestRatio } from "../panes/splitRatio";
import { trimPaneHistory } from "./paneHistory";
import { normalizePaneUrl } from "./paneUrl";
import { readPaneId } from "./splitUrl";
import {
  emptyPane,
  type PaneEntry,
  type PaneHistory,
  type PaneId,
  paneIds,
  type SplitWorkspaceState,
  splitLayouts,
} from "./splitWorkspaceState";

/** The key under which a history entry stores its panes, each with its own history. */
export const splitRecordKey = "brevantilSplitWorkspace";

/** Older versions stored plain URLs. */
const readEntry = (value: unknown, place: string): PaneEntry | null => {
  // A plain string gets a visit made up of pane, position and value: `/crm` in first place of pane
  // one becomes `one 0 /crm`. The position keeps two entries with the same URL apart.
  const { url, visit, step } = isPlainObject(value) ? value : { url: value, visit: `${place} ${value}`, step: null };
  const paneUrl = typeof url === "string" ? normalizePaneUrl(url) : null;
  if (!paneUrl || typeof visit !== "string") return null;
  return { url: paneUrl, visit, ...(typeof step === "string" && { step }) };
};

const readPane = (value: unknown, pane: PaneId): PaneHistory | null => {
  if (!isPlainObject(value) || !Array.isArray(value.entries)) return null;
  const { mode, index } = value;
  const entries = value.entries.flatMap((entry, place) => readEntry(entry, `${pane} ${place}`) ?? []);
  // One unreadable entry rejects the pane, because dropping it would shift the later ones and
  // `index` could point at another page.
  if (entries.length < value.entries.length || typeof index !== "number") return null;
  // An index without an entry, such as 2 when there are two entries, is refused before trimming.
  if (mode === "route") return entries[index] ? trimPaneHistory({ mode, entries, index }) : null;
  const isWithoutPage = (mode === "chooser" || mode === "empty") && entries.length === 0 && index === 0;
  return isWithoutPage ? { mode, entries, index } : null;
};

const readPanes = (value: unknown) => {
  if (!isPlainObject(value)) return null;
  const [one, two, three, four] = paneIds.map((pane) => readPane(value[pane], pane));
  return one && two && three && four ? { one, two, three, four } : null;
};

/**
 * NaN fails both comparisons, so it is refused like a number out of range.
 */
const isRatio = (value: unknown): value is number =>
  typeof value === "number" && value >= lowestRatio && value <= highestRatio;

/** Parses the panes of a history entry, also in the older two-pane form; null when invalid. */
export const readSplitHistoryRecord = (value: unknown): SplitWorkspaceState | null => {
  if (!isPlainObject(value) || value.enabled !== true || !isPlainObject(value.panes)) return null;
  const { ratio, rowRatio: storedRowRatio } = value;
  const { left, right, one } = value.panes;
  const isEarlier = one === undefined;

  const active = readPaneId(value.active);
  const maximized = readPaneId(value.maximized);
  const layout = isEarlier ? "columns" : splitLayouts.find((known) => known === value.layout);
  const rowRatio = typeof storedRowRatio === "number" ? storedRowRatio : 50;
  const panes = readPanes(isEarlier ? { one: left, two: right, three: emptyPane, four: emptyPane } : value.panes);
  if (!active || !layout || !panes || !isRatio(ratio) || !isRatio(rowRatio)) return null;
  // An absent or null maximized pane is fine, but a name that can't be read makes the record
  // invalid.
  if (!maximized && value.maximized) return null;
  return { enabled: true, active, layout, ratio, rowRatio, maximized, panes };
};
