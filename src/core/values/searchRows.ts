import { withoutAccents } from "./withoutAccents";

const fold = (text: string) => withoutAccents(text).replaceAll("’", "'").toLowerCase();

/** The rows whose texts contain the search, whatever its case, accents, apostrophes and the spaces around it. */
export const searchRows = <Row>(
  rows: readonly Row[],
  search: string | undefined,
  textsOf: (row: Row) => readonly (string | null | undefined)[],
) => {
  const term = fold(search?.trim() ?? "");
  if (!term) return rows;
  return rows.filter((row) => fold(textsOf(row).filter(Boolean).join(" ")).includes(term));
};
