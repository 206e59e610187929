import { todayIn } from "@/core/values/timeZones";
import { espaces } from "../accounts";
import type { Own } from "../own";

/** The workspace’s own day: YYYY-MM-DD. */
export const todayOf = (own: Own) => todayIn(own(espaces).require(own.espaceId).fuseauHoraire);
