import { startTransition, useState } from "react";
import { useLocation } from "react-router";
import { currentLocationUrl } from "@/core/shell/nativeBridge";
import { closePane } from "../state/closePane";
import { normalizePaneUrl } from "../state/paneUrl";
import { openBesidePage } from "../state/placeModule";
import { leaveSplit, readSplit, writeSplit } from "../state/splitHistory";
import { stripSplitParams } from "../state/splitUrl";
import { currentEntry, type PaneId } from "../state/splitWorkspaceState";
import { followLocation } from "./stage";

/** What the workspace shows. It follows from where the browser's history stands, and is changed there. */
export const useStage = () => {
  const location = useLocation();
  const [stage, setStage] = useState(() => followLocation(null, location));
  if (stage.location !== location) setStage(followLocation(stage, location));

  const { lastSplit, alone } = stage;
  /** The page that stands alone, if a pane can show it: as the address says, for it may have changed just before. */
  const readPageAlone = () => {
    const url = normalizePaneUrl(stripSplitParams(currentLocationUrl()));
    return url && alone ? { ...alone, url } : null;
  };

  return {
    stage,
    readPageAlone,
    activate: () => writeSplit(lastSplit ? { ...lastSplit, maximized: null } : openBesidePage(readPageAlone()), "push"),
    close: (pane: PaneId) => {
      const split = readSplit();
      if (!split) return;
      const left = closePane(split, pane);
      if (left) return writeSplit(left, "replace");
      // In one step with the change of address: these panes are over, and the next split starts afresh.
      startTransition(() => {
        setStage({ ...stage, lastSplit: null, alone: currentEntry(split.panes[pane]) });
        leaveSplit();
      });
    },
  };
};
