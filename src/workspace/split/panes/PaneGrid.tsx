/*
 * Draws the workspace as a CSS grid with three tracks each way, the middle one for the bar. From
 * the view come the panes to show, their areas and the track sizes; each frame then goes into a
 * PaneFrame that holds a live page, or a chooser or empty state where the pane has no page. Frames
 * that aren't shown are rendered too, and PaneFrame decides whether they mount.
 */
import { useLayoutEffect, useRef } from "react";
import { useUI } from "@/ui/theme/UIProvider";
import { moduleInPane, type SplitModuleChoice } from "../chooser/moduleChoices";
import { LivePage } from "../pages/LivePage";
import { framesOf, type WorkspaceView } from "../pages/workspaceView";
import type { PaneId } from "../state/splitWorkspaceState";
import { PaneFrame } from "./PaneFrame";
import { PaneHeader } from "./PaneHeader";
import { PaneWithoutPage } from "./PaneWithoutPage";
import { ResizeBar } from "./ResizeBar";
import { gridAreas, gridTracks, visiblePanes, wholeGrid } from "./splitGeometry";

type PaneGridProps = {
  view: WorkspaceView;
  choices: SplitModuleChoice[];
  onDropModule: (module: SplitModuleChoice, pane: PaneId) => void;
  onClose: (pane: PaneId) => void;
};

/** The panes or the single page, and, hidden, every page that the history can return to. */
export const PaneGrid = ({ view, choices, onDropModule, onClose }: PaneGridProps) => {
  const { isMobile } = useUI();
  const { split } = view;
  // A ref, so that the pages aren't rendered again with each view.
  const shownView = useRef(view);
  // Written before the browser paints, so that event handlers read the view on screen. Layout
  // effects of the pages run before this one and still find the previous view.
  useLayoutEffect(() => {
    shownView.current = view;
  }, [view]);
  // On a phone the panes are seen one at a time.
  const shownPanes = split ? visiblePanes(isMobile ? { ...split, maximized: split.active } : split) : [];
  // A pane seen alone, maximized or on a phone, takes the empty areas of "single": it falls back
  // to the whole grid, and neither bar is drawn.
  const areas = split && shownPanes.length > 1 ? gridAreas[split.layout] : gridAreas.single;
  const tracks = split && {
    gridTemplateColumns: gridTracks(split.ratio),
    gridTemplateRows: gridTracks(split.rowRatio),
  };

  // The bars must stay direct children of this element, because ResizeBar measures its parent and
  // writes the tracks on it.
  return (
    <div className={split ? "grid h-full md:p-2" : undefined} style={tracks ?? undefined}>
      {framesOf(view).map(({ key, page, pane, isCurrent }) => {
        const isShown = isCurrent && (pane === null || shownPanes.includes(pane));
        const module = split && pane ? moduleInPane(split.panes[pane], choices) : null;
        const header = split && pane && isShown && (
          <PaneHeader
            pane={pane}
            module={module}
            isAlone={split.layout === "single"}
            isMaximized={split.maximized === pane}
            onClose={() => onClose(pane)}
          />
        );
        return (
          <PaneFrame
            key={key}
            pane={pane}
            isShown={isShown}
            isActive={pane === split?.active}
            area={(pane && areas[pane]) ?? wholeGrid}
            label={module?.label}
            header={header}
          >
            {page && <LivePage {...page} shownView={shownView} />}
            {!page && split && pane && (
              <PaneWithoutPage split={split} pane={pane} choices={choices} onDropModule={onDropModule} />
            )}
          </PaneFrame>
        );
      })}
      {split && areas.columnBar && <ResizeBar axis="columns" ratio={split.ratio} area={areas.columnBar} />}
      {split && areas.rowBar && <ResizeBar axis="rows" ratio={split.rowRatio} area={areas.rowBar} />}
    </div>
  );
};
