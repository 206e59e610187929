import { isSameValue } from "@/core/values/isSameValue";
import type { StoredCv } from "@/documents/records/cv";

type Content = NonNullable<StoredCv["content"]>;

/** The letters and figures of a value, whatever its markup. */
const wordsOf = (value: unknown) =>
  JSON.stringify(value ?? "")
    .replace(/<[^<>]*>|&\w+;|\\n/g, "")
    .replace(/[^\p{L}\p{N}]/gu, "");

/**
 * A rich text field that opens a plain text rewrites it as markup. Where somebody else has changed the text meanwhile, that
 * alone must not count as a change made here, or it would replace theirs.
 */
export const undoMarkupChanges = <Own extends Content>(own: Own, known: Content, latest: Content): Own => {
  const isMarkupOnly = (key: string) =>
    !isSameValue(known[key], latest[key]) &&
    !isSameValue(own[key], known[key]) &&
    wordsOf(own[key]) === wordsOf(known[key]);
  return { ...own, ...Object.fromEntries(Object.entries(known).filter(([key]) => isMarkupOnly(key))) };
};
