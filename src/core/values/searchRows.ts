import { withoutAccents } from "./withoutAccents";

/** The text as it is compared: whatever its case, accents and apostrophes. */
export const fold = (text: string) => withoutAccents(text).replaceAll("’", "'").toLowerCase();

/**
 * The rows whose texts hold every word of the search, in any order, whatever its case, accents and apostrophes. Those
 * that hold it as it stands come first.
 */
export const searchRows = <Row>(
  rows: readonly Row[],
  search: string | undefined,
  textsOf: (row: Row) => readonly (string | null | undefined)[],
) => {
  const phrase = fold(search?.trim() ?? "");
  if (!phrase) return rows;
  const words = phrase.split(/\s+/);
  const [withPhrase, withWords]: [Row[], Row[]] = [[], []];
  for (const row of rows) {
    const text = fold(textsOf(row).filter(Boolean).join(" "));
    if (text.includes(phrase)) withPhrase.push(row);
    else if (words.every((word) => text.includes(word))) withWords.push(row);
  }
  return [...withPhrase, ...withWords];
};
