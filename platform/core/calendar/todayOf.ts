import { localDay } from "@/core/values/timeZones";
import { espaces } from "../accounts";
import type { Own } from "../own";
import { now } from "../time";

/** The workspace’s own day at a moment: YYYY-MM-DD. */
export const dayOf = (own: Own, moment: string) => localDay(moment, own(espaces).require(own.espaceId).fuseauHoraire);

export const todayOf = (own: Own) => dayOf(own, now());
