import { formatSessionDate } from "./formatSessionDate";

/** Never narrower than its day and its month, for which the long names beside it would leave no room. */
export const SessionTime = ({ at }: { at: string }) => (
  <time dateTime={at} className="inline-block min-w-24">
    {formatSessionDate(at)}
  </time>
);
