/** The rows whose texts contain the search, whatever its case and the spaces around it. */
export const searchRows = <Row>(
  rows: readonly Row[],
  search: string | undefined,
  textsOf: (row: Row) => readonly (string | null | undefined)[],
) => {
  const term = search?.trim().toLowerCase();
  if (!term) return rows;
  return rows.filter((row) => textsOf(row).filter(Boolean).join(" ").toLowerCase().includes(term));
};
