import { todayIn } from "../values/timeZones";
import { useEspaceActive } from "./contextEspaceActive";

export const useTimeZone = () => useEspaceActive().contexte?.parametres.fuseauHoraire ?? "UTC";

/** The workspace’s own day, which forms fill in: YYYY-MM-DD. */
export const useToday = () => todayIn(useTimeZone());
