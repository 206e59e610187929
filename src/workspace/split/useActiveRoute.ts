/*
 * Gives the menu a location and a router aimed at the active pane. The router is built from a
 * function of the split rather than from the present split, so it is rebuilt only when the
 * application's router changes.
 */
import { useMemo } from "react";
import { useRouter } from "@/core/navigation/routerHooks";
import type { WorkspacePane } from "@/core/navigation/workspaceNavigation";
import { createPaneRouter } from "./pages/createPaneRouter";
import type { WorkspaceView } from "./pages/workspaceView";
import { addressOf } from "./state/paneUrl";
import { currentEntry, leadingEntry } from "./state/splitWorkspaceState";

/** The route that the workspace’s menu sees: the active pane’s, so that its links open there. */
export const useActiveRoute = ({ split, singlePage }: WorkspaceView): WorkspacePane => {
  const application = useRouter();
  const router = useMemo(
    () =>
      createPaneRouter(
        ({ active, panes }) => ({ pane: active, url: currentEntry(panes[active])?.url ?? "/espace" }),
        application,
      ),
    [application],
  );
  // While the active pane has no page, this path comes from the first pane with one, whereas the
  // router above falls back to `/espace`.
  const { pathname, search } = addressOf((split ? leadingEntry(split) : singlePage)?.url ?? "/espace");
  return { router, pathname, search, params: {} };
};
