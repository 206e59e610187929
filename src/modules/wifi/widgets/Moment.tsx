import { useTimeZone } from "@/core/workspace/espaceTime";
import { formatDateTime } from "@/ui/format";

type MomentProps = { at: string | null; dateStyle?: "short" | "medium" /** Shown without a moment. */; empty?: string };

/** A date and its time, on the workspace’s clocks. */
export const Moment = ({ at, dateStyle = "short", empty = "Non déclenchée" }: MomentProps) => {
  const timeZone = useTimeZone();
  return at ? formatDateTime(at, { dateStyle, timeZone }) : empty;
};
