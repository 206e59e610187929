import { type PaneHistory, type PaneId, paneIds, type SplitWorkspaceState } from "./splitWorkspaceState";

const longestHistory = 8;

/** Drops the oldest pages of a pane that has too many to keep alive. */
export const trimPaneHistory = (pane: PaneHistory): PaneHistory => {
  const start = Math.max(0, pane.index - longestHistory + 1);
  return { ...pane, entries: pane.entries.slice(start, start + longestHistory), index: pane.index - start };
};

/** Gives a pane another content, and makes it the active one. */
export const withPane = (split: SplitWorkspaceState, pane: PaneId, history: PaneHistory): SplitWorkspaceState => ({
  ...split,
  active: pane,
  panes: { ...split.panes, [pane]: history },
});

/** Opens an address in a pane: as its next page, or as what its current page has become. */
export const navigateInPane = (split: SplitWorkspaceState, pane: PaneId, url: string, replace: boolean) => {
  const { entries, index } = split.panes[pane];
  const current = entries[index];
  if (replace && current) {
    return withPane(split, pane, { ...split.panes[pane], entries: entries.with(index, { ...current, url }) });
  }
  const visited = entries.slice(0, index + 1);
  const opened = { url, visit: crypto.randomUUID() };
  return withPane(
    split,
    pane,
    trimPaneHistory({ mode: "route", entries: [...visited, opened], index: visited.length }),
  );
};

/** Goes back or forward in the pages of a pane. */
export const moveInPane = (split: SplitWorkspaceState, pane: PaneId, steps: number) => {
  const history = split.panes[pane];
  const index = history.index + steps;
  return history.entries[index] ? withPane(split, pane, { ...history, index }) : split;
};

/** Starts the current page of a pane afresh. */
export const refreshPane = (split: SplitWorkspaceState, pane: PaneId) => {
  const { entries, index } = split.panes[pane];
  const current = entries[index];
  if (!current) return split;
  const fresh = { ...current, visit: crypto.randomUUID() };
  return withPane(split, pane, { ...split.panes[pane], entries: entries.with(index, fresh) });
};

/** Where a living page stands, or null when no pane holds it. */
export const findPage = ({ panes }: SplitWorkspaceState, visit: string) => {
  for (const pane of paneIds) {
    const page = panes[pane].entries.find((entry) => entry.visit === visit);
    if (page) return { pane, url: page.url };
  }
  return null;
};
