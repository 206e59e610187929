import type { ReactNode } from "react";
import { formatDateTime } from "@/ui/format";

/** Never narrower than its day and its month, for which the long names beside it would leave no room. */
export const SessionTime = ({ at }: { at: string }) => (
  <time dateTime={at} className="inline-block min-w-24">
    {formatDateTime(at)}
  </time>
);

/** What a cell says, and a small line under it for who wants to know more. */
export const TwoLines = ({ first, second }: { first: string; second: ReactNode }) => (
  <>
    <strong className="font-semibold">{first}</strong>
    <small className="block font-normal text-muted text-sm">{second}</small>
  </>
);

/** Says which of the devices is in the person’s hands: it is the others that they look for. */
export const nameDevice = (name: string, isOwnDevice: boolean) => (isOwnDevice ? `${name} — cet appareil` : name);
