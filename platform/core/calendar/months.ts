import { addMonths } from "@/core/values/addMonths";
import { localDay } from "@/core/values/timeZones";
import { now } from "../time";

/** Gives a moment’s month, as in "2026-01", in the workspace’s time zone. */
export const monthsIn = (timeZone: string) => (moment: string) => localDay(moment, timeZone).slice(0, 7);

const captionFormat = new Intl.DateTimeFormat("fr-FR", { month: "short", year: "2-digit", timeZone: "UTC" });

/** "janv. 26", from "2026-01". */
export const monthCaption = (month: string) => captionFormat.format(new Date(month));

/** How many records were created in each of the last twelve months, this one last. */
export const countByMonth = (records: readonly { dateCreation?: string }[], timeZone: string) => {
  const monthOf = monthsIn(timeZone);
  const created = records.map(({ dateCreation }) => dateCreation && monthOf(dateCreation));
  return Array.from({ length: 12 }, (_, index) => {
    const month = addMonths(monthOf(now()), index - 11);
    return { month, total: created.filter((other) => other === month).length };
  });
};
