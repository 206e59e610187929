import { useTimeZone } from "@/core/workspace/espaceTime";
import { formatDateTime } from "@/ui/format";

type MomentProps = { at: string | null /** Shown without a moment. */; empty?: string };

/** A date and its time, on the workspace’s clocks. */
export const Moment = ({ at, empty = "Non déclenchée" }: MomentProps) => {
  const timeZone = useTimeZone();
  return at ? formatDateTime(at, { timeZone }) : empty;
};
