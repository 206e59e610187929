import { Activity, type PropsWithChildren, type ReactNode, Suspense, useState } from "react";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { changeSplit } from "../state/splitHistory";
import { numberOf, type PaneId } from "../state/splitWorkspaceState";

type PaneFrameProps = PropsWithChildren<{
  /** Null for the page that has the workspace to itself. */
  pane: PaneId | null;
  isShown: boolean;
  isActive: boolean;
  area: string;
  /** The module that the pane shows. */
  label: string | undefined;
  header: ReactNode;
}>;

const inGrid = (pane: PaneId, isActive: boolean, area: string, label = `Module ${numberOf(pane)}`) => {
  const activate = () => changeSplit((split) => (split.active === pane ? split : { ...split, active: pane }));
  return {
    "aria-label": label,
    "data-active-pane": isActive || undefined,
    style: { gridArea: area },
    className: `flex flex-col overflow-hidden md:rounded-card md:border ${isActive ? "border-accent" : "border-line"}`,
    onPointerDownCapture: activate,
    onFocusCapture: activate,
  };
};

/** Wraps a page or a chooser. While hidden it keeps its state, and its effects are paused. */
export const PaneFrame = ({ pane, isShown, isActive, area, label, header, children }: PaneFrameProps) => {
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  // After a reload hidden pages have no state to keep: each mounts when it is first shown.
  if (!wasShown) return null;
  return (
    <Activity mode={isShown ? "visible" : "hidden"}>
      <section {...(pane && inGrid(pane, isActive, area, label))}>
        {header}
        {/* Containment keeps a page’s fixed elements in its pane: its loader or error covers no other. */}
        <div className={pane ? "@container/pane min-h-0 flex-1 contain-layout contain-style" : undefined}>
          <div
            data-pane-scroller={isShown ? pane : null}
            className={pane ? "h-full overflow-auto overscroll-contain" : undefined}
          >
            <div data-pane-page className={`mx-auto max-w-300 p-4 ${pane ? "" : "sm:p-6"}`}>
              <Suspense fallback={<LoadingBubble label={`Chargement ${pane ? "du panneau" : "de l’espace"}`} />}>
                {children}
              </Suspense>
            </div>
          </div>
        </div>
      </section>
    </Activity>
  );
};
