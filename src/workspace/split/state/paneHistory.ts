import { type PaneHistory, type PaneId, paneIds, type SplitWorkspaceState } from "./splitWorkspaceState";

const maxHistoryLength = 8;

/** Drops a pane’s oldest pages, to limit how many stay mounted. */
export const trimPaneHistory = (pane: PaneHistory): PaneHistory => {
  const start = Math.max(0, pane.index - maxHistoryLength + 1);
  return { ...pane, entries: pane.entries.slice(start, start + maxHistoryLength), index: pane.index - start };
};

/** Gives a pane another content, and makes it the active one. */
export const withPane = (split: SplitWorkspaceState, pane: PaneId, history: PaneHistory): SplitWorkspaceState => ({
  ...split,
  active: pane,
  panes: { ...split.panes, [pane]: history },
});

/**
 * Pushes a URL onto a pane’s history, or gives it to its current page, as a `step` when the browser’s Back is to undo it.
 * The latter leaves the active pane as it is: a page may redirect by itself while somebody types in another pane.
 */
export const navigateInPane = (
  split: SplitWorkspaceState,
  pane: PaneId,
  url: string,
  replace: boolean,
  step?: string,
) => {
  const { entries, index } = split.panes[pane];
  const current = entries[index];
  if (replace && current) {
    const replaced = { ...split.panes[pane], entries: entries.with(index, { ...current, url, ...(step && { step }) }) };
    return { ...split, panes: { ...split.panes, [pane]: replaced } };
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

/** Remounts the current page of a pane. */
export const refreshPane = (split: SplitWorkspaceState, pane: PaneId) => {
  const { entries, index } = split.panes[pane];
  const current = entries[index];
  if (!current) return split;
  const fresh = { ...current, visit: crypto.randomUUID() };
  return withPane(split, pane, { ...split.panes[pane], entries: entries.with(index, fresh) });
};

/** The pane and URL of a mounted page, or null when no pane holds it. */
export const findPage = ({ panes }: SplitWorkspaceState, visit: string) => {
  for (const pane of paneIds) {
    const page = panes[pane].entries.find((entry) => entry.visit === visit);
    if (page) return { pane, url: page.url };
  }
  return null;
};
