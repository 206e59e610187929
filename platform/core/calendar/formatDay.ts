/**
 * Writes a day in French, in UTC because date-only strings parse as UTC midnight.
 */
const format = new Intl.DateTimeFormat("fr", { dateStyle: "medium", timeZone: "UTC" });

/** "3 mars 2026", from "2026-03-03". */
export const formatDay = (day: string) => format.format(new Date(day));
