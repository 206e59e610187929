import { type PaneId, paneIds, type SplitLayout, type SplitWorkspaceState } from "../state/splitWorkspaceState";

type Areas = Partial<Record<PaneId | "columnBar" | "rowBar", string>>;

/** The grid areas of the panes and bars (rows, then columns); the middle row and column hold the bars. */
export const gridAreas: Record<SplitLayout, Areas> = {
  single: {},
  columns: { one: "1 / 1 / 4 / 2", two: "1 / 3 / 4 / 4", columnBar: "1 / 2 / 4 / 3" },
  rows: { one: "1 / 1 / 2 / 4", two: "3 / 1 / 4 / 4", rowBar: "2 / 1 / 3 / 4" },
  "three-left": {
    one: "1 / 1 / 4 / 2",
    two: "1 / 3 / 2 / 4",
    three: "3 / 3 / 4 / 4",
    columnBar: "1 / 2 / 4 / 3",
    rowBar: "2 / 3 / 3 / 4",
  },
  "three-top": {
    one: "1 / 1 / 2 / 2",
    two: "1 / 3 / 2 / 4",
    three: "3 / 1 / 4 / 4",
    columnBar: "1 / 2 / 2 / 3",
    rowBar: "2 / 1 / 3 / 4",
  },
  grid: {
    one: "1 / 1 / 2 / 2",
    two: "1 / 3 / 2 / 4",
    three: "3 / 1 / 4 / 2",
    four: "3 / 3 / 4 / 4",
    columnBar: "1 / 2 / 4 / 3",
    rowBar: "2 / 1 / 3 / 4",
  },
};

export const wholeGrid = "1 / 1 / 4 / 4";

/** The rows or the columns of the grid, the first of which takes the given share. */
export const gridTracks = (ratio: number) => `minmax(0, ${ratio}fr) 14px minmax(0, ${100 - ratio}fr)`;

/** The visible panes, in order. */
export const visiblePanes = ({ layout, active, maximized }: SplitWorkspaceState): PaneId[] => {
  if (maximized) return [maximized];
  return layout === "single" ? [active] : paneIds.filter((pane) => gridAreas[layout][pane]);
};
