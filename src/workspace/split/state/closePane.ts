import { emptyPane, type PaneId, paneIds, type SplitLayout, type SplitWorkspaceState } from "./splitWorkspaceState";

/** The layout of the remaining panes once one is closed: as close as possible to where they were. */
export const layoutAfterClose = (layout: SplitLayout, closed: PaneId, left: number): SplitLayout => {
  if (left <= 1) return "single";
  if (left === 2) {
    if (layout === "three-left") return closed === "one" ? "rows" : "columns";
    if (layout === "three-top") return closed === "three" ? "columns" : "rows";
    return layout === "rows" ? "rows" : "columns";
  }
  if (layout === "grid") return closed === "one" || closed === "two" ? "three-left" : "three-top";
  if (layout === "rows") return "three-top";
  return layout === "three-top" ? "three-top" : "three-left";
};

/** Closes a pane, and those without a page with it; null when no page is left. */
export const closePane = (split: SplitWorkspaceState, closed: PaneId): SplitWorkspaceState | null => {
  const left = paneIds.filter((pane) => pane !== closed && split.panes[pane].mode === "route");
  if (left.length === 0) return null;
  const [one, two, three] = left.map((pane) => split.panes[pane]);
  return {
    ...split,
    active: paneIds[left.indexOf(split.active)] ?? "one",
    layout: layoutAfterClose(split.layout, closed, left.length),
    maximized: null,
    panes: { one: one ?? emptyPane, two: two ?? emptyPane, three: three ?? emptyPane, four: emptyPane },
  };
};
