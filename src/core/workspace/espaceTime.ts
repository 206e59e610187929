import { todayIn } from "../values/timeZones";
import { useEspaceActive } from "./contextEspaceActive";

export const useTimeZone = () => useEspaceActive().contexte?.parametres.fuseauHoraire ?? "UTC";

/** The workspace’s own day, YYYY-MM-DD, for what a page shows. It can be yesterday’s: a write calls `todayIn`. */
export const useToday = () => todayIn(useTimeZone());
