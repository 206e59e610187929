import { StatusBadge } from "./StatusBadge";

const tones = [
  [
    "good",
    /^(active|approved|available|configured|healthy|matched|online|open|opt_in|posted|published|sent|sold|succeeded)$/i,
  ],
  ["info", /^(queued|scheduled|sending)$/i],
  [
    "warning",
    /^(degraded|draft|generated|generating|partially_matched|pending|pending_validation|reserved|running|unknown|unsubscribed)$|en cours$/i,
  ],
  ["bad", /^(closed|disabled|down|error|expired|failed|notconfigured|offline|rejected|reversed|revoked)$/i],
] as const;

/** A status in the server’s own word, in the colour of its meaning. */
export const ServerStatus = ({ status }: { status: string }) => (
  <StatusBadge tone={tones.find(([, words]) => words.test(status))?.[0]}>{status}</StatusBadge>
);
