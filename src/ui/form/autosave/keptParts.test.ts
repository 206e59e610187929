import { expect, test } from "vitest";
import { type DocumentPart, findKeptParts } from "./keptParts";

const parts = (texts: Record<string, string | null>): DocumentPart[] =>
  Object.entries(texts).map(([key, text]) => ({ key, label: key.slice(0, 1), text }));

test.for([
  ["what was changed", { a: "1", b: "1" }, { a: "2", b: "1" }, { a: "9", b: "9" }, ["2"]],
  ["nothing of what is in the document by now", { a: "1" }, { a: "2", b: "3" }, { a: "2", b: "3" }, []],
  ["a line that was removed, while it is still there", { l1: "1", l2: "2" }, { l1: "1" }, { l7: "1", l8: "2" }, ["-2"]],
  ["of a new document, all that can be read", {}, { a: "1", b: null }, {}, ["1"]],
] as const)("a kept text shows %s", ([, before, written, now, expected]) => {
  const shown = findKeptParts(parts(before), parts(written), parts(now));
  expect(shown.map(({ text, isRemoved }) => (isRemoved ? `-${text}` : text))).toEqual(expected);
});
