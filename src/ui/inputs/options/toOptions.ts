import { type Words, wordOf } from "@/core/values/words";

/** The options of a select, from the words of a record's field. */
export const toOptions = <Value extends string>(words: Words<Value>) =>
  (Object.keys(words) as Value[]).map((value) => ({ value, label: wordOf(words, value) }));
