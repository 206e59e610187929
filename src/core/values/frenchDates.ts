import { localTime } from "./timeZones";

// The forms that a French spreadsheet reads as dates.

/** "01/03/2026", from the calendar day "2026-03-01". */
export const frenchDay = (day: string) => day.split("-").reverse().join("/");

/** "01/03/2026 09:30" */
export const frenchTime = (moment: string, timeZone: string) => {
  const [day = "", time = ""] = localTime(moment, timeZone).split("T");
  return `${frenchDay(day)} ${time.slice(0, 5)}`;
};
