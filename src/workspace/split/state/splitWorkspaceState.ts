export const paneIds = ["one", "two", "three", "four"] as const;
export type PaneId = (typeof paneIds)[number];

export const splitLayouts = ["single", "columns", "rows", "three-left", "three-top", "grid"] as const;
export type SplitLayout = (typeof splitLayouts)[number];

/**
 * An opened page. `visit` identifies its mounted instance, even when its URL or its pane changes. `step` changes with each
 * URL that this instance was led to, but not with one that only replaces another.
 */
export type PaneEntry = { url: string; visit: string; step?: string };

/** The pages of a pane, oldest first; a pane without any offers modules to choose from, or stays empty. */
export type PaneHistory = { mode: "route" | "chooser" | "empty"; entries: PaneEntry[]; index: number };

export type SplitWorkspaceState = {
  enabled: true;
  active: PaneId;
  layout: SplitLayout;
  /** The share of the first column and of the first row, in percent. */
  ratio: number;
  rowRatio: number;
  maximized: PaneId | null;
  panes: Record<PaneId, PaneHistory>;
};

export const emptyPane: PaneHistory = { mode: "empty", entries: [], index: 0 };
export const chooserPane: PaneHistory = { mode: "chooser", entries: [], index: 0 };
export const routePane = (entry: PaneEntry): PaneHistory => ({ mode: "route", entries: [entry], index: 0 });

export const currentEntry = ({ entries, index }: PaneHistory) => entries[index] ?? null;

export const numberOf = (pane: PaneId) => paneIds.indexOf(pane) + 1;

/** The page whose path the browser’s URL shows: the active pane’s, or else the first one. */
export const leadingEntry = ({ active, panes }: SplitWorkspaceState) =>
  [active, ...paneIds].map((pane) => currentEntry(panes[pane])).find((entry) => entry !== null) ?? null;
