import { addMonths } from "@/core/values/addMonths";

const monthFormat = new Intl.DateTimeFormat("fr-FR", { month: "long", year: "numeric", timeZone: "UTC" });

/** A year before and after the current month; then the selected one, if it lies outside. */
export const monthOptions = (current: string, selected: string) => {
  const months = Array.from({ length: 25 }, (_, index) => addMonths(current, index - 12));
  const shown = months.includes(selected) ? months : [...months, selected];
  return shown.map((month) => ({ id: month, value: month, label: monthFormat.format(new Date(month)) }));
};
