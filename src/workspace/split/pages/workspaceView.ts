import type { Location } from "react-router";
import { hasUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { findPage } from "../state/paneHistory";
import { addressOf } from "../state/paneUrl";
import { restoreSplitState } from "../state/restoreSplitState";
import { stripSplitParams } from "../state/splitUrl";
import {
  leadingEntry,
  type PaneEntry,
  type PaneId,
  paneIds,
  type SplitWorkspaceState,
} from "../state/splitWorkspaceState";

/** What the workspace shows for a history entry, and what it keeps mounted but hidden. */
export type WorkspaceView = {
  location: Location;
  /** The visible panes, or null while a single page shows. */
  split: SplitWorkspaceState | null;
  /** The panes as they were last seen: the next split shows them again. */
  lastSplit: SplitWorkspaceState | null;
  /** The page shown outside the split view, now or last. */
  singlePage: PaneEntry | null;
  /** The history entry still has a URL that one of these pages has replaced since. */
  isHistoryBehind: boolean;
};

const hasSamePath = (a: string, b: string) => addressOf(a).pathname === addressOf(b).pathname;

const isIn = (split: SplitWorkspaceState | null, page: PaneEntry) =>
  split !== null && findPage(split, page.visit) !== null;

/** The mounted page to reuse for this URL, so that its state and its module’s layout stay. */
const pageToReuse = (url: string, { split, lastSplit, singlePage }: WorkspaceView) => {
  const leading = split && leadingEntry(split);
  if (leading && hasSamePath(leading.url, url)) return leading;
  // A page that a pane also holds must stay as it was left: another URL gets a new instance.
  return singlePage && isIn(lastSplit, singlePage) && !hasSamePath(singlePage.url, url) ? null : singlePage;
};

/** An opened page as it is now, unless it was led elsewhere since: it has only replaced its own URL. */
const presentEntry = (entry: PaneEntry, view: WorkspaceView) => {
  const now = framesOf(view).find(({ page }) => page?.visit === entry.visit && page.step === entry.step);
  if (!now?.page || now.page.url === entry.url) return entry;
  // Alone, one frame shows page after page.
  return now.pane || hasSamePath(now.page.url, entry.url) ? now.page : entry;
};

/** The panes with other pages in them, or as they are when none changes. */
const changeEntries = (split: SplitWorkspaceState, change: (entry: PaneEntry) => PaneEntry) => {
  let changed = split;
  for (const pane of paneIds) {
    const { entries } = split.panes[pane];
    const next = entries.map(change);
    if (next.every((entry, place) => entry === entries[place])) continue;
    changed = { ...changed, panes: { ...changed.panes, [pane]: { ...split.panes[pane], entries: next } } };
  }
  return changed;
};

const withPresentUrls = (split: SplitWorkspaceState, view: WorkspaceView) =>
  changeEntries(split, (entry) => presentEntry(entry, view));

/** Shows a hidden page in the place of one in sight. */
const showInstead = (hidden: PaneEntry, shown: PaneEntry, view: WorkspaceView): WorkspaceView => {
  if (!view.split) return { ...view, singlePage: hidden };
  const split = changeEntries(view.split, (entry) => {
    if (entry.visit === shown.visit) return hidden;
    return entry.visit === hidden.visit ? shown : entry;
  });
  return { ...view, split, lastSplit: split, isHistoryBehind: true };
};

/**
 * A page that comes up gives its place to a hidden one with unsaved work at the same URL. In an empty form people would
 * type, and save, the same again.
 */
const withUnsavedPages = (next: WorkspaceView, former: WorkspaceView, holdsWork: (visit: string) => boolean) => {
  let view = next;
  for (const { key, page, pane, isCurrent } of framesOf(next)) {
    if (!page || !isCurrent) continue;
    const wasThere = framesOf(former).some((frame) => frame.isCurrent && frame.key === key && !frame.pane === !pane);
    if (staysInView(key, former, next) && (wasThere || holdsWork(key))) continue;
    const hidden = framesOf(view).filter((frame) => !frame.isCurrent && frame.page?.url === page.url);
    const unsaved = hidden.find((frame) => holdsWork(frame.key))?.page;
    if (unsaved) view = showInstead(unsaved, page, view);
  }
  return view;
};

/**
 * The browser’s Back and Forward bring the URLs that all panes had then, though only one of them is meant. The others keep
 * the ones they have now: a new quote its id, a list its search.
 */
const viewAt = (former: WorkspaceView | null, location: Location, isReturn: boolean): WorkspaceView => {
  const address = addressOf(location.pathname + location.search + location.hash);
  const restored = restoreSplitState(address, location.state);
  if (restored) {
    const split = former && isReturn ? withPresentUrls(restored, former) : restored;
    const view = { location, split, lastSplit: split, singlePage: null, isHistoryBehind: split !== restored };
    if (!former?.singlePage) return view;
    // Closed with its pane, it doesn’t stay behind the others.
    const isClosed = !isReturn && isIn(former.split, former.singlePage) && !isIn(split, former.singlePage);
    return isClosed ? view : { ...view, singlePage: former.singlePage };
  }

  const url = stripSplitParams(address);
  const kept = former && pageToReuse(url, former);
  const isBackFromPanes = isReturn && former?.split && former.singlePage?.url === url;
  const present = isBackFromPanes && former.singlePage ? presentEntry(former.singlePage, former).url : url;
  // The page that this history entry opened may have been led elsewhere since, and be mounted there.
  const isTaken = former && framesOf(former).some(({ key }) => key === location.key);
  const singlePage = { visit: isTaken ? crypto.randomUUID() : location.key, ...kept, url: present };
  const lastSplit = former?.lastSplit ?? null;
  const view = { location, split: null, lastSplit, singlePage, isHistoryBehind: present !== url };
  return { ...view, lastSplit: lastSplit && withPresentUrls(lastSplit, view) };
};

/** What the workspace shows once it is at a location. `holdsWork` tells whether a page has unsaved work. */
export const followLocation = (
  former: WorkspaceView | null,
  location: Location,
  isReturn = false,
  holdsWork = hasUnsavedWork,
): WorkspaceView => {
  const next = viewAt(former, location, isReturn);
  return former ? withUnsavedPages(next, former, holdsWork) : next;
};

/** A mounted page, or a pane without one. The single page has no pane. */
export type Frame = { key: string; page: PaneEntry | null; pane: PaneId | null; isCurrent: boolean };

/** Everything that stays mounted, in the order of the panes. */
export const framesOf = ({ split, lastSplit, singlePage }: WorkspaceView): Frame[] => {
  const isSplit = split !== null;
  const inPanes = paneIds.flatMap((pane): Frame[] => {
    if (!lastSplit) return [];
    const { entries, index } = lastSplit.panes[pane];
    if (entries.length === 0) return [{ key: pane, page: null, pane, isCurrent: isSplit }];
    return entries.map((page, place) => ({ key: page.visit, page, pane, isCurrent: isSplit && place === index }));
  });
  if (!singlePage) return inPanes;
  const frame = { key: singlePage.visit, page: singlePage, pane: null, isCurrent: !isSplit };
  if (!inPanes.some(({ key }) => key === frame.key)) return [...inPanes, frame];
  return isSplit ? inPanes : inPanes.map((held) => (held.key === frame.key ? frame : held));
};

/** Whether a page stays mounted, at the same path, from one view to the next. */
export const staysInView = (visit: string, view: WorkspaceView, next: WorkspaceView) => {
  const pathIn = (frames: Frame[]) => {
    const url = frames.find(({ page }) => page?.visit === visit)?.page?.url;
    return url && addressOf(url).pathname;
  };
  return pathIn(framesOf(view)) === pathIn(framesOf(next));
};
