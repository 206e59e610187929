import { todayIn } from "../values/timeZones";
import { useEspaceActive } from "./contextEspaceActive";

/** The workspace’s time zone; outside a workspace that of the device. */
export const useTimeZone = () =>
  useEspaceActive().contexte?.parametres.fuseauHoraire ?? Intl.DateTimeFormat().resolvedOptions().timeZone;

/** The workspace’s own day, YYYY-MM-DD, for what a page shows. It can be yesterday’s: a write calls `todayIn`. */
export const useToday = () => todayIn(useTimeZone());
