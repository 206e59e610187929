/*
 * Shows a pane's title bar, with its module's name and the buttons to enlarge, restore or close
 * it. Size changes go straight to the split state, whereas closing is left to the parent. A
 * further button, seen once it has focus, moves the focus to the next visible pane; it finds the
 * panes through the attribute that PaneFrame puts on their scrollers.
 */
import { Maximize2, Minimize2, X } from "lucide-react";
import { useRef } from "react";
import { moveFocusTo, useFocusAfterRemoval } from "@/ui/page/titleFocus";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import type { SplitModuleChoice } from "../chooser/moduleChoices";
import { changeSplit } from "../state/splitHistory";
import { numberOf, type PaneId } from "../state/splitWorkspaceState";

type PaneHeaderProps = {
  pane: PaneId;
  module: SplitModuleChoice | null;
  /** The layout has no other pane, so that this one can't be made larger. */
  isAlone: boolean;
  /**
   * Also removes the button to the next pane, since no other pane is then visible.
   */
  isMaximized: boolean;
  onClose: () => void;
};

/** For the keyboard: a list may hold a hundred stops between one pane and the next. */
const goToNextPane = (pane: PaneId) => {
  // PaneFrame leaves the attribute off hidden pages, so these are the visible panes, in document
  // order.
  const panes = [...document.querySelectorAll<HTMLElement>("[data-pane-scroller]")];
  const place = panes.findIndex(({ dataset }) => dataset.paneScroller === pane);
  // Wraps around: from the last of three, (2 + 1) % 3 gives the first. A pane that isn't found has
  // place -1 and leads to the first too; with no panes the index is NaN and nothing gets the
  // focus.
  const next = panes[(place + 1) % panes.length];
  // A page without a heading, such as one still loading, gets the focus on its scroller.
  const target = next?.querySelector<HTMLElement>("h1") ?? next;
  if (target) moveFocusTo(target);
};

const buttonLook =
  "grid size-8 shrink-0 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:size-11";

export const PaneHeader = ({ pane, module, isAlone, isMaximized, onClose }: PaneHeaderProps) => {
  const sizeLabel = isMaximized ? "Rétablir la disposition des modules" : `Agrandir le module ${numberOf(pane)}`;
  const closeLabel = `Fermer le module ${numberOf(pane)}`;
  const header = useRef<HTMLElement>(null);
  useFocusAfterRemoval(header);
  // Capitalized because JSX would take a lowercase name for an HTML element.
  const SizeIcon = isMaximized ? Minimize2 : Maximize2;
  return (
    <header ref={header} className="relative flex items-center gap-2 border-line border-b bg-surface py-1 pr-1 pl-3">
      {!isAlone && !isMaximized && (
        <button
          type="button"
          className="btn-principal absolute z-1 not-focus:sr-only max-md:hidden"
          onClick={() => goToNextPane(pane)}
        >
          Panneau suivant
        </button>
      )}
      {module && <ModuleLogo moduleKey={module.code} size={24} />}
      <span className="min-w-0 flex-1 truncate font-semibold text-sm">
        {module?.label ?? `Module ${numberOf(pane)}`}
      </span>
      {!isAlone && (
        <button
          type="button"
          aria-label={sizeLabel}
          title={sizeLabel}
          className={`${buttonLook} max-md:hidden`}
          onClick={() => changeSplit((split) => ({ ...split, active: pane, maximized: isMaximized ? null : pane }))}
        >
          <SizeIcon size={18} strokeWidth={1.75} aria-hidden />
        </button>
      )}
      <button type="button" aria-label={closeLabel} title={closeLabel} className={buttonLook} onClick={onClose}>
        <X size={18} strokeWidth={1.75} aria-hidden />
      </button>
    </header>
  );
};
