import type { NavigationType } from "@/core/navigation/applicationNavigation";
import { currentLocationUrl, readHistoryState, writeHistoryState } from "@/core/shell/nativeBridge";
import { restoreSplitState } from "./restoreSplitState";
import { splitRecordKey } from "./splitHistoryRecord";
import { serializeSplitUrl, stripSplitParams } from "./splitUrl";
import type { SplitWorkspaceState } from "./splitWorkspaceState";

/** Read from the history rather than from React, which may not have rendered the last change yet. */
export const readSplit = () => restoreSplitState(currentLocationUrl(), readHistoryState());

/** Shows panes: in a new entry of the history, to which the browser's back button returns, or in the current one. */
export const writeSplit = (split: SplitWorkspaceState, type: NavigationType) =>
  writeHistoryState(serializeSplitUrl(split), { ...readHistoryState(), [splitRecordKey]: split }, type === "replace");

export const changeSplit = (change: (split: SplitWorkspaceState) => SplitWorkspaceState) => {
  const split = readSplit();
  const changed = split && change(split);
  if (changed && changed !== split) writeSplit(changed, "replace");
};

/** Replaces the split view with its leading page. */
export const leaveSplit = () => {
  const { [splitRecordKey]: _panes, ...state } = readHistoryState() ?? {};
  writeHistoryState(stripSplitParams(currentLocationUrl()), state, true);
};
