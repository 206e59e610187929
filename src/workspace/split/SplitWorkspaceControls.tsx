import { createContext, useContext } from "react";
import type { SplitModuleChoice } from "./chooser/moduleChoices";

/** What the side menu can do with the panes beside it. */
export type SplitWorkspaceControls = {
  enabled: boolean;
  activate: () => void;
  deactivate: () => void;
  /** Asks in which pane a module goes; null stops asking. */
  moveModule: (module: SplitModuleChoice | null, isHeld?: boolean) => void;
};

export const SplitWorkspaceControlsContext = createContext<SplitWorkspaceControls | null>(null);

export const useSplitWorkspaceControls = () => useContext(SplitWorkspaceControlsContext);
