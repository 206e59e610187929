import { StatusBadge } from "@/ui/feedback/StatusBadge";

const tones = [
  ["good", /^(online|active|available|succeeded|sold|configured|healthy)$/i],
  ["warning", /^(pending|running|reserved|generated|generating|degraded|unknown)$|en cours$/i],
  ["bad", /^(offline|failed|error|revoked|expired|disabled|notconfigured|down)$/i],
] as const;

/** A status as the server words it, in the colour of its meaning. */
export const WifiStatus = ({ status }: { status: string }) => (
  <StatusBadge tone={tones.find(([, words]) => words.test(status))?.[0]}>{status}</StatusBadge>
);
