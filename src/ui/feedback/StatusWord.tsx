import { toneOf, type Words, wordOf } from "@/core/values/words";
import { StatusBadge } from "./StatusBadge";

/** A record's state in its French word, in the colour of its meaning. */
export const StatusWord = ({ words, value }: { words: Words; value: string }) => (
  <StatusBadge tone={toneOf(words, value)}>{wordOf(words, value)}</StatusBadge>
);
