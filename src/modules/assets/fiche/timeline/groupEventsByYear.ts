import type { AssetEvent } from "../../records/event";

const undated = "Sans date";

/** Years in rising order, then what has no readable date. Within a group the events keep their order. */
export const groupEventsByYear = <Event extends Pick<AssetEvent, "eventDate">>(events: readonly Event[]) => {
  const years = events.map(({ eventDate }) => yearOf(eventDate));
  // Digits sort before letters.
  return [...new Set(years)]
    .sort()
    .map((year) => ({ year, events: events.filter((_, index) => years[index] === year) }));
};

/** A calendar day keeps its year in every time zone; a moment takes the device’s, as its shown date does. */
const yearOf = (date: string | null) => {
  if (!date || Number.isNaN(Date.parse(date))) return undated;
  return /^\d{4}-\d\d-\d\d$/.test(date) ? date.slice(0, 4) : String(new Date(date).getFullYear());
};
