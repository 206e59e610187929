import { isPageOfModule, type SplitModuleChoice } from "../chooser/moduleChoices";
import { readStoredSplitRatio } from "../panes/splitRatio";
import { navigateInPane } from "./paneHistory";
import {
  chooserPane,
  emptyPane,
  type PaneEntry,
  type PaneHistory,
  type PaneId,
  routePane,
  type SplitLayout,
  type SplitWorkspaceState,
} from "./splitWorkspaceState";

/** The layout that has a place for a pane, as near as can be to the one there is. */
const makeRoom = (layout: SplitLayout, pane: PaneId): SplitLayout => {
  if (pane === "four") return "grid";
  if (pane === "three" && ["single", "columns", "rows"].includes(layout)) {
    return layout === "rows" ? "three-top" : "three-left";
  }
  return pane === "two" && layout === "single" ? "columns" : layout;
};

const openPanes = (panes: Partial<Record<PaneId, PaneHistory>>): SplitWorkspaceState => ({
  enabled: true,
  active: "one",
  layout: "columns",
  ratio: readStoredSplitRatio("columns"),
  rowRatio: readStoredSplitRatio("rows"),
  maximized: null,
  panes: { one: emptyPane, two: emptyPane, three: emptyPane, four: emptyPane, ...panes },
});

/** Splits the view for the first time: the page that was there, and the choice of what comes beside it. */
export const openBesidePage = (page: PaneEntry | null) =>
  openPanes(page ? { one: routePane(page), two: chooserPane } : { one: chooserPane });

/** Shows a module in a pane, in front of what the pane showed. */
export const placeModule = (split: SplitWorkspaceState, pane: PaneId, url: string): SplitWorkspaceState => ({
  ...navigateInPane({ ...split, layout: makeRoom(split.layout, pane) }, pane, url, false),
  maximized: null,
});

/** Splits the view with a module, beside the page that was there unless it is one of the module's own. */
export const openWithModule = (page: PaneEntry | null, pane: PaneId, module: SplitModuleChoice, url: string) => {
  const besidePage = page ? (isPageOfModule(page.url, module) ? emptyPane : routePane(page)) : chooserPane;
  return placeModule(openPanes({ [pane === "one" ? "two" : "one"]: besidePage }), pane, url);
};
