import type { Location } from "react-router";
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

/** The mounted page to reuse for this URL, so that its state and its module’s layout stay. */
const pageToReuse = (url: string, { split, lastSplit, singlePage }: WorkspaceView) => {
  const leading = split && leadingEntry(split);
  if (leading && hasSamePath(leading.url, url)) return leading;
  // A page that a pane also holds must stay as it was left: another URL gets a new instance.
  const isHeld = singlePage && lastSplit && findPage(lastSplit, singlePage.visit);
  return singlePage && isHeld && !hasSamePath(singlePage.url, url) ? null : singlePage;
};

/** An opened page as it is now, unless it was led elsewhere since: it has only replaced its own URL. */
const presentEntry = (entry: PaneEntry, view: WorkspaceView) => {
  const now = framesOf(view).find(({ page }) => page?.visit === entry.visit && page.step === entry.step);
  // Alone, one frame shows page after page.
  return now?.page && (now.pane || hasSamePath(now.page.url, entry.url)) ? now.page : entry;
};

const withPresentUrls = (split: SplitWorkspaceState, view: WorkspaceView) => {
  let changed = split;
  for (const pane of paneIds) {
    const { entries } = split.panes[pane];
    const present = entries.map((entry) => presentEntry(entry, view));
    if (present.every(({ url }, place) => url === entries[place]?.url)) continue;
    changed = { ...changed, panes: { ...changed.panes, [pane]: { ...split.panes[pane], entries: present } } };
  }
  return changed;
};

/**
 * The browser’s Back and Forward bring the URLs that all panes had then, though only one of them is meant. The others keep
 * the ones they have now: a new quote its id, a list its search.
 */
export const followLocation = (former: WorkspaceView | null, location: Location, isReturn = false): WorkspaceView => {
  const address = addressOf(location.pathname + location.search + location.hash);
  const restored = restoreSplitState(address, location.state);
  if (restored) {
    const split = former && isReturn ? withPresentUrls(restored, former) : restored;
    const singlePage = former?.singlePage ?? null;
    return { location, split, lastSplit: split, singlePage, isHistoryBehind: split !== restored };
  }

  const url = stripSplitParams(address);
  const kept = former && pageToReuse(url, former);
  const isBackFromPanes = isReturn && former?.split && former.singlePage?.url === url;
  const present = isBackFromPanes && former.singlePage ? presentEntry(former.singlePage, former).url : url;
  const singlePage = { visit: location.key, ...kept, url: present };
  const lastSplit = former?.lastSplit ?? null;
  const view = { location, split: null, lastSplit, singlePage, isHistoryBehind: present !== url };
  return { ...view, lastSplit: lastSplit && withPresentUrls(lastSplit, view) };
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
