import { expect, test } from "vitest";
import { type CommercialDocumentLine, createEmptyLine } from "./formLines";
import { keepLineKeys } from "./keepLineKeys";

/** Each letter is a line's key, and at first also its description. */
const known = [..."abcd"].map((uid) => ({ ...createEmptyLine(), uid, description: uid }));

test.each([
  ["abcd", "abcd"],
  ["aBcd", "abcd"],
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
  const lineOf = (description: string, unitPrice: string) => ({
    ...createEmptyLine(),
    uid: description,
    description,
    unitPrice,
  });
  const [rice, oil, salt] = [lineOf("Riz", "3000"), lineOf("Huile", "9000"), lineOf("Sel", "800")];
  const keysOf = (...stored: CommercialDocumentLine[]) =>
    keepLineKeys(
      stored.map((line) => ({ ...line, uid: "new" })),
      [rice, oil, salt],
    ).map(({ uid }) => uid);
  expect(keysOf({ ...oil, description: "Huile de tournesol" }, salt)).toEqual(["Huile", "Sel"]);
  expect(keysOf({ ...rice, description: "Maïs" }, oil, salt)).toEqual(["Riz", "Huile", "Sel"]);
  expect(keysOf(rice, oil, lineOf("Ciment", "38000"))).toEqual(["Riz", "Huile", "new"]);
});
