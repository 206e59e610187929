import { groupBy } from "@/core/values/groupBy";

const monthFormat = new Intl.DateTimeFormat("fr-MG", { month: "short", year: "2-digit", timeZone: "UTC" });

/** The twelve latest months that have a document, oldest first. `dateOf` gives a text that starts with YYYY-MM. */
export const groupByMonth = <Row>(rows: readonly Row[], dateOf: (row: Row) => string) => {
  return [...groupBy(rows, (row) => dateOf(row).slice(0, 7))]
    .sort(([first], [second]) => first.localeCompare(second))
    .slice(-12)
    .map(([key, documents]) => ({ key, label: monthFormat.format(new Date(`${key}-01T00:00:00Z`)), documents }));
};
