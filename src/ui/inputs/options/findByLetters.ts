import { withoutAccents } from "@/core/values/withoutAccents";

type Key = { key: string; ctrlKey: boolean; altKey: boolean; metaKey: boolean };

export const isLetterKey = ({ key, ctrlKey, altKey, metaKey }: Key) =>
  key.length === 1 && !ctrlKey && !altKey && !metaKey;

const toPlainLetters = (text: string) => withoutAccents(text).toLowerCase();

/**
 * Typeahead: the index of the label that starts with the typed letters, searched from the current one on. Repeating
 * one letter cycles through its labels, while "66" is a number. -1 when none matches.
 */
export const findByLetters = (labels: string[], typed: string, current: number) => {
  const letters = toPlainLetters(typed);
  const isOneLetter = letters.length === 1 || (new Set(letters).size === 1 && !/\d/.test(letters));
  const wanted = isOneLetter ? letters.charAt(0) : letters;
  const start = isOneLetter ? current + 1 : current;
  const matches = labels.flatMap((label, position) => (toPlainLetters(label).startsWith(wanted) ? position : []));
  return matches.find((position) => position >= start) ?? matches[0] ?? -1;
};
