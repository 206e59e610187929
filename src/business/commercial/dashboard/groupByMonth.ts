const monthFormat = new Intl.DateTimeFormat("fr-MG", { month: "short", year: "2-digit", timeZone: "UTC" });

/** The twelve latest months that have a document, oldest first. `dateOf` gives a text that starts with YYYY-MM. */
export const groupByMonth = <Row>(rows: readonly Row[], dateOf: (row: Row) => string) => {
  const months = new Map<string, Row[]>();
  for (const row of rows) {
    const key = dateOf(row).slice(0, 7);
    const month = months.get(key) ?? [];
    month.push(row);
    months.set(key, month);
  }
  return [...months]
    .sort(([first], [second]) => first.localeCompare(second))
    .slice(-12)
    .map(([key, documents]) => ({ key, label: monthFormat.format(new Date(`${key}-01T00:00:00Z`)), documents }));
};

export const sumOf = <Row>(rows: readonly Row[], amountOf: (row: Row) => number) =>
  rows.reduce((sum, row) => sum + amountOf(row), 0);
