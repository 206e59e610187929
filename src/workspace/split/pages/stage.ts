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

/** What the workspace shows at an entry of the browser's history, and what it keeps alive behind. */
export type Stage = {
  location: Location;
  /** The panes in sight, or null while one page stands alone. */
  split: SplitWorkspaceState | null;
  /** The panes as they were last seen: the next split shows them again. */
  lastSplit: SplitWorkspaceState | null;
  /** The page that stands alone, or did. */
  alone: PaneEntry | null;
};

const hasSamePath = (a: string, b: string) => addressOf(a).pathname === addressOf(b).pathname;

/** The living page that becomes the one at an address: what was typed in it stays, and so does the module around it. */
const pageToKeep = (url: string, { split, lastSplit, alone }: Stage) => {
  const leading = split && leadingEntry(split);
  if (leading && hasSamePath(leading.url, url)) return leading;
  // A page that a pane holds shows again there as it was left: another one needs a place of its own.
  const isHeld = alone && lastSplit && findPage(lastSplit, alone.visit);
  return alone && isHeld && !hasSamePath(alone.url, url) ? null : alone;
};

export const followLocation = (former: Stage | null, location: Location): Stage => {
  const address = addressOf(location.pathname + location.search + location.hash);
  const split = restoreSplitState(address, location.state);
  if (split) return { location, split, lastSplit: split, alone: former?.alone ?? null };

  const url = stripSplitParams(address);
  const kept = former && pageToKeep(url, former);
  const alone = { url, visit: kept?.visit ?? location.key };
  return { location, split: null, lastSplit: former?.lastSplit ?? null, alone };
};

/** Something that the workspace shows or keeps: a page, or a pane without any. The page that stands alone has no pane. */
export type Frame = { key: string; page: PaneEntry | null; pane: PaneId | null; isCurrent: boolean };

/** All that stays alive, in the order of the panes. */
export const framesOf = ({ split, lastSplit, alone }: Stage): Frame[] => {
  const isSplit = split !== null;
  const inPanes = paneIds.flatMap((pane): Frame[] => {
    if (!lastSplit) return [];
    const { entries, index } = lastSplit.panes[pane];
    if (entries.length === 0) return [{ key: pane, page: null, pane, isCurrent: isSplit }];
    return entries.map((page, place) => ({ key: page.visit, page, pane, isCurrent: isSplit && place === index }));
  });
  if (!alone) return inPanes;
  const frame = { key: alone.visit, page: alone, pane: null, isCurrent: !isSplit };
  if (!inPanes.some(({ key }) => key === frame.key)) return [...inPanes, frame];
  return isSplit ? inPanes : inPanes.map((held) => (held.key === frame.key ? frame : held));
};
