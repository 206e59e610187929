const formats = new Map<string, Intl.DateTimeFormat>();

/** A workspace’s time zone is any text that its creator’s device gave: one that is unknown here counts as UTC. */
const formatIn = (timeZone: string): Intl.DateTimeFormat => {
  try {
    // The Swedish format is the ISO one.
    const format =
      formats.get(timeZone) ?? new Intl.DateTimeFormat("sv-SE", { dateStyle: "short", timeStyle: "medium", timeZone });
    formats.set(timeZone, format);
    return format;
  } catch {
    return formatIn("UTC");
  }
};

/** What the clocks of a time zone show at a moment: "2026-03-01T09:30:00". */
export const localTime = (moment: string | number, timeZone: string) =>
  formatIn(timeZone).format(new Date(moment)).replace(" ", "T");

export const localDay = (moment: string, timeZone: string) => localTime(moment, timeZone).slice(0, 10);

const offsetMinutes = (moment: number, timeZone: string) =>
  Math.round((Date.parse(`${localTime(moment, timeZone)}Z`) - moment) / 60_000);

/** "2026-03-01T09:30:00+03:00" */
export const withOffset = (moment: string, timeZone: string) => {
  const offset = offsetMinutes(Date.parse(moment), timeZone);
  const hoursAndMinutes = new Date(Math.abs(offset) * 60_000).toISOString().slice(11, 16);
  return `${localTime(moment, timeZone)}${offset < 0 ? "-" : "+"}${hoursAndMinutes}`;
};

/** The first moment at which the clocks show "YYYY-MM-DDTHH:MM"; null if they never do: 30 February, a skipped hour. */
export const momentOfLocalTime = (local: string, timeZone: string) => {
  const asUtc = Date.parse(`${local}Z`);
  if (Number.isNaN(asUtc)) return null;
  // The offsets of the day before and of the day after, since the clocks may change in between.
  const moment = [-86_400_000, 86_400_000]
    .map((shift) => asUtc - offsetMinutes(asUtc + shift, timeZone) * 60_000)
    .find((candidate) => localTime(candidate, timeZone).startsWith(local));
  return moment === undefined ? null : new Date(moment).toISOString();
};

/** The day that it is now in a time zone: YYYY-MM-DD. */
export const todayIn = (timeZone: string) => localDay(new Date().toISOString(), timeZone);
