import { useTimeZone } from "@/core/workspace/espaceTime";
import { formatDateTime } from "./format";

/** "5 févr. 2025, 14:30", on the workspace’s clocks. */
export const EspaceMoment = ({ at }: { at: string }) => (
  <time dateTime={at}>{formatDateTime(at, { timeZone: useTimeZone() })}</time>
);
