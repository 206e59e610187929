import { useMemo } from "react";
import { useRouter } from "@/core/navigation/routerHooks";
import type { WorkspacePane } from "@/core/navigation/workspaceNavigation";
import { createPaneRouter } from "./pages/createPaneRouter";
import type { Stage } from "./pages/stage";
import { addressOf } from "./state/paneUrl";
import { currentEntry, leadingEntry } from "./state/splitWorkspaceState";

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
