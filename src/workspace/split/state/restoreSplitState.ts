import { isPlainObject } from "@/core/values/isPlainObject";
import { readSplitHistoryRecord, splitRecordKey } from "./splitHistoryRecord";
import { leavesPanesToHistory, parseSplitUrl, serializeSplitUrl } from "./splitUrl";

/**
 * The panes of a history entry, or null for a single page. The URL decides what is visible; the entry’s state adds
 * each pane’s own history.
 */
export const restoreSplitState = (address: URL, historyState: unknown) => {
  const record = isPlainObject(historyState) ? readSplitHistoryRecord(historyState[splitRecordKey]) : null;
  if (leavesPanesToHistory(address)) return record;
  const described = parseSplitUrl(address);
  const isSameView = described && record && serializeSplitUrl(described) === serializeSplitUrl(record);
  return isSameView ? record : described;
};
