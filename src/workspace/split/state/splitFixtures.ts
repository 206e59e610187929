import { chooserPane, emptyPane, type PaneHistory, type PaneId, type SplitWorkspaceState } from "./splitWorkspaceState";

/** A pane on the last of the given pages, for tests. */
export const paneAt = (...urls: string[]): PaneHistory => ({
  mode: "route",
  entries: urls.map((url) => ({ url, visit: `visite de ${url}` })),
  index: urls.length - 1,
});

/** Panes one and two side by side, the second asking for a module, with what a test changes of it. */
export const splitWith = (
  panes: Partial<Record<PaneId, PaneHistory>>,
  changes: Partial<SplitWorkspaceState> = {},
): SplitWorkspaceState => ({
  enabled: true,
  active: "one",
  layout: "columns",
  ratio: 50,
  rowRatio: 50,
  maximized: null,
  ...changes,
  panes: { one: paneAt("/espace/crm"), two: chooserPane, three: emptyPane, four: emptyPane, ...panes },
});
