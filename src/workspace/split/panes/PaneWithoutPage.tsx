/*
 * Fills a pane that has no page, with the module chooser or an invitation to add a module. Its
 * buttons switch the pane between these two contents, while a chosen module goes up to the parent.
 */
import { Plus } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { ModuleChooser } from "../chooser/ModuleChooser";
import { choicesForPane, type SplitModuleChoice } from "../chooser/moduleChoices";
import { withPane } from "../state/paneHistory";
import { changeSplit } from "../state/splitHistory";
import {
  chooserPane,
  emptyPane,
  type PaneHistory,
  type PaneId,
  type SplitWorkspaceState,
} from "../state/splitWorkspaceState";

type PaneWithoutPageProps = {
  split: SplitWorkspaceState;
  pane: PaneId;
  choices: SplitModuleChoice[];
  onDropModule: (module: SplitModuleChoice, pane: PaneId) => void;
};

/** A pane without a page: the module chooser, or an empty state. */
export const PaneWithoutPage = ({ split, pane, choices, onDropModule }: PaneWithoutPageProps) => {
  // Returns a click handler. It starts from the state at the time of the click, not from the
  // rendered `split`, so that changes made in between aren't lost; withPane also makes this pane
  // active.
  const become = (content: PaneHistory) => () => changeSplit((current) => withPane(current, pane, content));
  if (split.panes[pane].mode === "chooser") {
    return (
      <ModuleChooser
        choices={choicesForPane(choices, split, pane)}
        onChoose={(module) => onDropModule(module, pane)}
        onLeaveEmpty={become(emptyPane)}
      />
    );
  }
  return (
    <div className="flex flex-col items-center gap-4 py-12 text-center">
      <p className="max-w-xs text-muted">Ce panneau est vide. Déposez-y un module pour l’afficher.</p>
      <Button icon={Plus} onClick={become(chooserPane)}>
        Ajouter un module
      </Button>
    </div>
  );
};
