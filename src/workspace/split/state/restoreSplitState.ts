import { isPlainObject } from "@/core/records/checks";
import { readSplitHistoryRecord, splitRecordKey } from "./splitHistoryRecord";
import { leavesPanesToHistory, parseSplitUrl, serializeSplitUrl } from "./splitUrl";

/**
 * The panes that an entry of the history shows, or null for a page alone. The address decides; what the entry keeps adds
 * the pages behind the ones in sight.
 */
export const restoreSplitState = (address: URL, historyState: unknown) => {
  const record = isPlainObject(historyState) ? readSplitHistoryRecord(historyState[splitRecordKey]) : null;
  if (leavesPanesToHistory(address)) return record;
  const described = parseSplitUrl(address);
  const isSameView = described && record && serializeSplitUrl(described) === serializeSplitUrl(record);
  return isSameView ? record : described;
};
