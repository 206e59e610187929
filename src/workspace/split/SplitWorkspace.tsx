/*
 * Puts the menu beside the pages and ties the two together. `useWorkspaceView` supplies the view,
 * from which the layout, the menu's route and the controls follow; the menu calls the controls
 * through context. Moving a module takes two steps: `moveModule` shows the pane targets, and the
 * chosen target leads to `drop`, which changes the panes.
 */
import { type ReactNode, useState } from "react";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { SideBySideContext } from "@/ui/data/useAction";
import { useUI } from "@/ui/theme/UIProvider";
import type { SplitModuleChoice } from "./chooser/moduleChoices";
import { PaneTargets } from "./chooser/PaneTargets";
import { useModuleChoices } from "./chooser/useModuleChoices";
import { useWorkspaceView } from "./pages/useWorkspaceView";
import { PaneGrid } from "./panes/PaneGrid";
import { PaneSwitcher } from "./panes/PaneSwitcher";
import { type SplitWorkspaceControls, SplitWorkspaceControlsContext } from "./SplitWorkspaceControls";
import { dropModule } from "./state/dropModule";
import { leaveSplit } from "./state/splitHistory";
import type { PaneId } from "./state/splitWorkspaceState";
import { useActiveRoute } from "./useActiveRoute";

/** The workspace's menu and its pages: one alone, or up to four side by side that each keep a history of their own. */
export const SplitWorkspace = ({ aside }: { aside: ReactNode }) => {
  const { isMobile } = useUI();
  const { view, readSinglePage, activate, close } = useWorkspaceView();
  const { split } = view;
  // The menu sits outside the panes, so it is given the route of the active one.
  const activeRoute = useActiveRoute(view);
  const choices = useModuleChoices();
  // Null while no module is being moved; otherwise the targets cover the pages.
  const [moving, setMoving] = useState<{ module: SplitModuleChoice; isHeld: boolean } | null>(null);

  const controls: SplitWorkspaceControls = {
    enabled: split !== null,
    activate,
    deactivate: leaveSplit,
    // A null module is stored as null, which takes the targets away.
    moveModule: (module, isHeld = false) => setMoving(module && { module, isHeld }),
  };
  // Both ways to fill a pane end here: a target and the pane's own chooser. The single page is
  // read at the moment of the drop, not at the last render.
  const drop = (module: SplitModuleChoice, pane: PaneId) => {
    setMoving(null);
    dropModule(module, pane, readSinglePage());
  };

  return (
    <SplitWorkspaceControlsContext value={controls}>
      <div className={`flex ${isMobile ? "flex-col-reverse" : ""} ${split ? "h-dvh" : "min-h-dvh"}`}>
        <WorkspaceRouteProvider value={activeRoute}>{aside}</WorkspaceRouteProvider>
        {isMobile && split && <PaneSwitcher split={split} choices={choices} />}
        <main className="relative min-h-0 min-w-0 flex-1">
          <SideBySideContext value={split !== null}>
            <PaneGrid view={view} choices={choices} onDropModule={drop} onClose={close} />
          </SideBySideContext>
          {moving && (
            <PaneTargets
              {...moving}
              choices={choices}
              split={split}
              onChoose={(pane) => drop(moving.module, pane)}
              onCancel={() => setMoving(null)}
            />
          )}
        </main>
      </div>
    </SplitWorkspaceControlsContext>
  );
};
