import { startTransition, useLayoutEffect, useState } from "react";
import { NavigationType, useLocation, useNavigationType } from "react-router";
import { leavePages } from "@/core/navigation/leaving/leavePages";
import { currentLocationUrl, readHistoryState, writeHistoryState } from "@/core/shell/nativeBridge";
import { closePane } from "../state/closePane";
import { normalizePaneUrl } from "../state/paneUrl";
import { openBesidePage } from "../state/placeModule";
import { leaveSplit, readSplit, writeSplit } from "../state/splitHistory";
import { stripSplitParams } from "../state/splitUrl";
import { currentEntry, type PaneId } from "../state/splitWorkspaceState";
import { followLocation, staysInView } from "./workspaceView";

/** What the workspace shows: derived from the browser’s history, and changed by writing to it. */
export const useWorkspaceView = () => {
  const location = useLocation();
  const isReturn = useNavigationType() === NavigationType.Pop;
  const [view, setView] = useState(() => followLocation(null, location));
  if (view.location !== location) setView(followLocation(view, location, isReturn));

  useLayoutEffect(() => {
    const { isHistoryBehind, split, singlePage: page } = view;
    if (!isHistoryBehind) return;
    if (split) writeSplit(split, "replace");
    else if (page) writeHistoryState(page.url, readHistoryState() ?? {}, true);
  }, [view]);

  const { lastSplit, singlePage } = view;
  /** The single page, if a pane can show it. Read from the URL, which may be ahead of the last render. */
  const readSinglePage = () => {
    const url = normalizePaneUrl(stripSplitParams(currentLocationUrl()));
    return url && singlePage ? { ...singlePage, url } : null;
  };

  return {
    view,
    readSinglePage,
    activate: () =>
      writeSplit(lastSplit ? { ...lastSplit, maximized: null } : openBesidePage(readSinglePage()), "push"),
    close: (pane: PaneId) => {
      const split = readSplit();
      if (!split) return;
      const left = closePane(split, pane);
      if (left) return writeSplit(left, "replace");
      // Forget these panes, so that the next split starts empty.
      const closed = { ...view, lastSplit: null, singlePage: currentEntry(split.panes[pane]) };
      const leave = () =>
        // In the same transition as the URL change.
        startTransition(() => {
          setView(closed);
          leaveSplit();
        });
      leavePages(({ page }) => page !== null && !staysInView(page.visit, view, closed), leave);
    },
  };
};
