import { expect, test } from "vitest";
import { createEmptyLine } from "./formLines";
import { keepLineKeys } from "./keepLineKeys";

/** Each letter is a line's key, and at first also its description. */
const known = [..."abcd"].map((uid) => ({ ...createEmptyLine(), uid, description: uid }));

test.each([
  ["abcd", "abcd"],
  ["aBcd", "abcd"],
  ["acd", "acd"],
  ["axbcd", "a?bcd"],
  ["dabc", "dabc"],
  ["Acd", "acd"],
  ["abcdXY", "abcd??"],
  ["", ""],
])("the stored lines %s are known as %s", (stored, keys) => {
  const lines = [...stored].map((description) => ({ ...createEmptyLine(), description }));
  const found = keepLineKeys(lines, known).map(({ uid }) => (uid.length === 1 ? uid : "?"));
  expect(found.join("")).toBe(keys);
});
