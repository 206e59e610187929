import { useSyncExternalStore } from "react";
import { todayIn } from "../values/timeZones";
import { useEspaceActive } from "./contextEspaceActive";

/** The workspace’s time zone; outside a workspace that of the device. */
export const useTimeZone = () =>
  useEspaceActive().contexte?.parametres.fuseauHoraire ?? Intl.DateTimeFormat().resolvedOptions().timeZone;

const checks = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

/** One timer for all, since each row of a long list may ask for the day. */
const everyMinute = (check: () => void) => {
  checks.add(check);
  timer ??= setInterval(() => {
    for (const run of checks) run();
  }, 60_000);
  return () => {
    checks.delete(check);
    if (checks.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
};

/** The workspace’s own day, YYYY-MM-DD, for what a page shows. It may be a minute late: a write calls `todayIn`. */
export const useToday = () => {
  const timeZone = useTimeZone();
  return useSyncExternalStore(everyMinute, () => todayIn(timeZone));
};
