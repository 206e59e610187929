/*
 * Draws one button for each pane of the layout, named after its module or, without one, after its
 * number. Maximizing is ignored when listing them, or the other panes would have no button. A
 * click makes the pane active and clears the maximized one, which would otherwise win over the
 * active pane on a wider screen.
 */
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { moduleInPane, type SplitModuleChoice } from "../chooser/moduleChoices";
import { changeSplit } from "../state/splitHistory";
import { numberOf, type SplitWorkspaceState } from "../state/splitWorkspaceState";
import { visiblePanes } from "./splitGeometry";

/** Chooses the visible pane on a phone, where they show one at a time. */
export const PaneSwitcher = ({ split, choices }: { split: SplitWorkspaceState; choices: SplitModuleChoice[] }) => (
  <nav aria-label="Panneaux" className="flex border-line border-t bg-surface">
    {visiblePanes({ ...split, maximized: null }).map((pane) => {
      const module = moduleInPane(split.panes[pane], choices);
      // In the "single" layout the active pane is the sole one listed, so its button is always
      // marked.
      const isActive = pane === split.active;
      return (
        <button
          key={pane}
          type="button"
          aria-current={isActive}
          className={`flex min-h-11 min-w-0 flex-auto items-center justify-center gap-1.5 border-t-2 px-1.5 text-sm ${isActive ? "border-accent font-semibold" : "border-transparent text-muted"}`}
          onClick={() => changeSplit((current) => ({ ...current, active: pane, maximized: null }))}
        >
          {module && <ModuleLogo moduleKey={module.code} size={20} />}
          <span className="truncate">{module?.label ?? `Module ${numberOf(pane)}`}</span>
        </button>
      );
    })}
  </nav>
);
