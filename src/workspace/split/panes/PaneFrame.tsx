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
  header: ReactNode;
}>;

const inGrid = (pane: PaneId, isActive: boolean, area: string) => {
  const activate = () => changeSplit((split) => (split.active === pane ? split : { ...split, active: pane }));
  return {
    "aria-label": `Module ${numberOf(pane)}`,
    style: { gridArea: area },
    // What is fixed in a page stays in its pane: a loader or an error there covers no other.
    className: `flex flex-col overflow-hidden contain-content md:rounded-card md:border ${isActive ? "border-accent" : "border-line"}`,
    onPointerDownCapture: activate,
    onFocusCapture: activate,
  };
};

/** The place of a page or of a choice. Out of sight, it keeps what was typed in it while its effects rest. */
export const PaneFrame = ({ pane, isShown, isActive, area, header, children }: PaneFrameProps) => {
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  // After a reload nothing is typed yet in the pages out of sight: each loads when one comes back to it.
  if (!wasShown) return null;
  return (
    <Activity mode={isShown ? "visible" : "hidden"}>
      <section {...(pane && inGrid(pane, isActive, area))}>
        {header}
        <div className={pane ? "min-h-0 flex-1 overflow-auto overscroll-contain" : undefined}>
          <div data-pane-page className={`mx-auto max-w-300 p-4 ${pane ? "" : "sm:p-6"}`}>
            <Suspense fallback={<LoadingBubble label={`Chargement ${pane ? "du panneau" : "de l’espace"}`} />}>
              {children}
            </Suspense>
          </div>
        </div>
      </section>
    </Activity>
  );
};
