import { expect, test } from "vitest";
import { createEmptyLine } from "./formLines";
import { keepLineKeys } from "./keepLineKeys";

/** Each letter is a line's key, and at first also its description. */
const known = [..."abcd"].map((uid) => ({ ...createEmptyLine(), uid, description: uid }));

test.each([
  ["abcd", "abcd"],
  ["aBcd", "a?cd"],
  ["acd", "acd"],
  ["axbcd", "a?bcd"],
  ["dabc", "dabc"],
  ["Acd", "?cd"],
  ["abcdXY", "abcd??"],
  ["", ""],
])("the stored lines %s are known as %s", (stored, keys) => {
  const lines = [...stored].map((description) => ({ ...createEmptyLine(), description }));
  const found = keepLineKeys(lines, known).map(({ uid }) => (uid.length === 1 ? uid : "?"));
  expect(found.join("")).toBe(keys);
});

test("a line that was rewritten keeps its key, also when its neighbour has gone, and never takes that of another", () => {
  const lineOf = (description: string) => ({ ...createEmptyLine(), uid: description, description });
  const keysOf = (...stored: string[]) =>
    keepLineKeys(
      stored.map((description) => ({ ...lineOf(description), uid: "new" })),
      ["Riz", "Huile", "Sel"].map(lineOf),
    ).map(({ uid }) => uid);
  expect(keysOf("Huile de tournesol", "Sel")).toEqual(["Huile", "Sel"]);
  expect(keysOf("Riz", "Huile", "Ciment")).toEqual(["Riz", "Huile", "new"]);
});
