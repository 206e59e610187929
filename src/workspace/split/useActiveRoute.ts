import { useMemo } from "react";
import { useRouter } from "@/core/navigation/routerHooks";
import type { WorkspacePane } from "@/core/navigation/workspaceNavigation";
import { createPaneRouter } from "./createPaneRouter";
import { addressOf } from "./paneUrl";
import { currentEntry, leadingEntry } from "./splitWorkspaceState";
import type { Stage } from "./stage";

/** Where the workspace's menu stands: in the active pane, so that what it opens opens there. */
export const useActiveRoute = ({ split, alone }: Stage): WorkspacePane => {
  const application = useRouter();
  const router = useMemo(
    () =>
      createPaneRouter(
        ({ active, panes }) => ({ pane: active, url: currentEntry(panes[active])?.url ?? "/espace" }),
        application,
      ),
    [application],
  );
  const { pathname, search } = addressOf((split ? leadingEntry(split) : alone)?.url ?? "/espace");
  return { router, pathname, search, params: {} };
};
