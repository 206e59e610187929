import { addMonths } from "@/core/records/addMonths";

const monthFormat = new Intl.DateTimeFormat("fr-FR", { month: "long", year: "numeric", timeZone: "UTC" });

/** As in "2026-01", in the device’s time zone. */
export const localMonth = (date: Date) => `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, "0")}`;

/** A year before and after the current month; then the selected one, if it lies outside. */
export const monthOptions = (current: string, selected: string) => {
  const months = Array.from({ length: 25 }, (_, index) => addMonths(current, index - 12));
  const options = months.map((month) => ({ id: month, value: month, label: monthFormat.format(new Date(month)) }));
  return months.includes(selected) ? options : [...options, { id: selected, value: selected, label: selected }];
};
