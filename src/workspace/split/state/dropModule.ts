import { showToast } from "@/ui/toasts/showToast";
import { choicesForPane, type SplitModuleChoice } from "../chooser/moduleChoices";
import { openWithModule, placeModule } from "./placeModule";
import { readSplit, writeSplit } from "./splitHistory";
import type { PaneEntry, PaneId } from "./splitWorkspaceState";

/** Shows a module in a pane, beside the page that was alone when the view isn't split yet, or says why it can't. */
export const dropModule = (module: SplitModuleChoice, pane: PaneId, alone: PaneEntry | null) => {
  if (!module.url) {
    showToast("info", "Cette application ne dispose pas d’une page compatible avec la vue scindée.");
    return;
  }
  const split = readSplit();
  if (split && choicesForPane([module], split, pane).length === 0) {
    showToast("info", "Chaque module ne peut être affiché qu’une seule fois dans la vue scindée.");
    return;
  }
  writeSplit(split ? placeModule(split, pane, module.url) : openWithModule(alone, pane, module, module.url), "push");
};
