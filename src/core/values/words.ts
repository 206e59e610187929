/**
 * What a colour says, in every badge, figure and chart:
 *
 * - `neutral`, grey: a draft, or what is over without a result, such as something cancelled, refused or switched off
 * - `info`, blue: under way, whether it waits or runs
 * - `good`, green: finished (paid, delivered, posted), or working as it should
 * - `warning`, amber: somebody has to look at it
 * - `bad`, red: late, missing or failed
 *
 * `accent` is no state: it marks the one of several that was chosen. What only tells kinds apart is `neutral`.
 */
export type Tone = "neutral" | "info" | "good" | "warning" | "bad" | "accent";

type Word = string | readonly [word: string, tone: Tone];

/**
 * The French word of each value that a record's field can have, with its tone where it is a state. The table stands
 * beside the record, and everything that people read or search takes the word from it:
 *
 *     export const siteStatusWords = { active: ["Actif", "good"], archived: "Archivé" } satisfies Words<SiteStatus>;
 */
export type Words<Value extends string = string> = Readonly<Record<Value, Word>>;

const findWord = (words: Words, value: string): Word | undefined =>
  Object.hasOwn(words, value) ? words[value] : undefined;

/** The French word; a value that the table doesn't know appears as it came. */
export const wordOf = (words: Words, value: string) => {
  const word = findWord(words, value) ?? value;
  return typeof word === "string" ? word : word[0];
};

export const toneOf = (words: Words, value: string): Tone => {
  const word = findWord(words, value);
  return typeof word === "object" ? word[1] : "neutral";
};
