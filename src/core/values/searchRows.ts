import { groupBy } from "./groupBy";
import { withoutAccents } from "./withoutAccents";

/** The text as it is compared: whatever its case, accents and apostrophes. */
export const fold = (text: string) => withoutAccents(text).replaceAll("’", "'").toLowerCase();

type Texts = readonly (string | null | undefined)[];

/** Kept as long as the row has the same texts: to fold thousands of them at every key would take longer than the search. */
const foldedRows = new WeakMap<object, { texts: Texts; folded: string }>();

const foldRow = (row: object, texts: Texts) => {
  const known = foldedRows.get(row);
  if (known?.texts.length === texts.length && texts.every((text, index) => text === known.texts[index]))
    return known.folded;
  const folded = fold(texts.filter(Boolean).join(" "));
  foldedRows.set(row, { texts, folded });
  return folded;
};

/** Later ones are ignored: each row is searched for each word. */
const mostWords = 20;

/**
 * The rows whose texts hold every word of the search, in any order, whatever its case, accents and apostrophes. Those
 * that hold it as it stands come first.
 */
export const searchRows = <Row extends object>(
  rows: readonly Row[],
  search: string | undefined,
  textsOf: (row: Row) => Texts,
) => {
  const phrase = fold(search?.trim() ?? "");
  if (!phrase) return rows;
  const words = phrase.split(/\s+/, mostWords);
  const [withPhrase, withWords]: [Row[], Row[]] = [[], []];
  for (const row of rows) {
    const text = foldRow(row, textsOf(row));
    if (text.includes(phrase)) withPhrase.push(row);
    else if (words.every((word) => text.includes(word))) withWords.push(row);
  }
  return [...withPhrase, ...withWords];
};

/** Those that have the search as one of their texts come first, then those with a text that begins so. */
export const closestFirst = <Row>(rows: readonly Row[], search: string | undefined, textsOf: (row: Row) => Texts) => {
  const wanted = fold(search?.trim() ?? "");
  const distanceOf = (row: Row): number => {
    const texts = textsOf(row).map((text) => fold(text ?? ""));
    if (texts.includes(wanted)) return 0;
    return texts.some((text) => text.startsWith(wanted)) ? 1 : 2;
  };
  const groups = groupBy(rows, distanceOf);
  return wanted ? [0, 1, 2].flatMap((distance) => groups.get(distance) ?? []) : [...rows];
};
