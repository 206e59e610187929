/*
 * Covers the pages with one button per pane, laid out in the proportions the split has or would
 * get. In click mode it takes the focus, moves it with the arrow keys, and cancels on Escape or
 * when focus leaves. During a drag the handle controls focus and presses the button, so the
 * automatic focus and the cancelling on blur are off.
 */
import { Columns2 } from "lucide-react";
import { type FocusEvent, type KeyboardEvent, useEffect, useRef, useState } from "react";
import { gridAreas, gridTracks } from "../panes/splitGeometry";
import { readStoredSplitRatio } from "../panes/splitRatio";
import { emptyPane, numberOf, type PaneId, paneIds, type SplitWorkspaceState } from "../state/splitWorkspaceState";
import { moduleInPane, type SplitModuleChoice } from "./moduleChoices";

type PaneTargetsProps = {
  module: SplitModuleChoice;
  /** True during a drag; otherwise it waits for a click. */
  isHeld: boolean;
  choices: SplitModuleChoice[];
  /**
   * Null when a single page is shown; the stored ratios are then used and no target names a module
   * to replace.
   */
  split: SplitWorkspaceState | null;
  onChoose: (pane: PaneId) => void;
  onCancel: () => void;
};

/** How far the next target is in the order of the panes: each of the four has one beside it and one above or below. */
const neighbours: Record<string, number> = { ArrowLeft: 1, ArrowRight: 1, ArrowUp: 2, ArrowDown: 2 };

/** The four drop targets, shown over the pages while a module is being moved. */
export const PaneTargets = ({ module, isHeld, choices, split, onChoose, onCancel }: PaneTargetsProps) => {
  const targets = useRef<HTMLDivElement>(null);
  // Read during the first render, before the effect below moves the focus to a target.
  const [opener] = useState(() => document.activeElement);
  useEffect(() => {
    if (!isHeld) targets.current?.querySelector("button")?.focus();
    return () => {
      // Removing the focused button drops focus to the body. Only then does it return to the
      // opener; focus that has already gone elsewhere is left alone.
      if (document.activeElement === document.body && opener instanceof HTMLElement) opener.focus();
    };
  }, [isHeld, opener]);

  const leave = ({ currentTarget, relatedTarget }: FocusEvent) => {
    // Moving between targets also blurs, but `relatedTarget` is then inside the toolbar. It is
    // null when nothing takes the focus, which counts as leaving. A drag blurs targets on its way
    // and must not cancel here.
    if (!isHeld && !currentTarget.contains(relatedTarget)) onCancel();
  };
  const move = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === "Escape") onCancel();
    const step = neighbours[event.key];
    if (!step) return;
    // Keeps the arrow keys from scrolling the page.
    event.preventDefault();
    const buttons = [...event.currentTarget.querySelectorAll("button")];
    // XOR flips one bit of the index, so a key and its opposite do the same: 1 swaps 0 with 1 and
    // 2 with 3, while 2 swaps 0 with 2 and 1 with 3. With no target focused the index is -1, the
    // result stays negative and nothing is focused.
    buttons[buttons.findIndex((button) => button.matches(":focus")) ^ step]?.focus();
  };

  return (
    <div className="absolute inset-0 z-5 bg-canvas">
      <div
        ref={targets}
        role="toolbar"
        aria-label={`Choisir un panneau pour ${module.label}`}
        className="sticky top-0 grid h-dvh p-3"
        style={{
          gridTemplateColumns: gridTracks(split?.ratio ?? readStoredSplitRatio("columns")),
          gridTemplateRows: gridTracks(split?.rowRatio ?? readStoredSplitRatio("rows")),
        }}
        onBlur={leave}
        onKeyDown={move}
      >
        {paneIds.map((pane) => {
          const replaced = moduleInPane(split?.panes[pane] ?? emptyPane, choices);
          return (
            <button
              key={pane}
              type="button"
              data-pane-target
              aria-label={`Déposer dans le panneau ${numberOf(pane)}`}
              style={{ gridArea: gridAreas.grid[pane] }}
              className="flex flex-col items-center justify-center gap-1 rounded-card border-2 border-line border-dashed bg-surface p-4 text-center outline-none hover:border-accent focus:border-accent focus:bg-accent-soft"
              onClick={() => onChoose(pane)}
            >
              <span className="text-muted text-sm">
                Module {numberOf(pane)}
                {replaced && ` · Remplacer ${replaced.label}`}
              </span>
              <Columns2 size={24} strokeWidth={1.75} aria-hidden className="my-1 text-accent" />
              <span aria-hidden className="font-semibold">
                Déposez {module.label} ici
              </span>
              <span aria-hidden className="text-muted text-sm">
                {isHeld ? "Relâchez" : "Appuyez"} pour ouvrir ce module dans ce panneau
              </span>
            </button>
          );
        })}
      </div>
    </div>
  );
};
