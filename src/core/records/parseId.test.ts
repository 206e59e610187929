/*
 * Pins down which texts `parseId` reads as an id and which it refuses.
 */
import { expect, test } from "vitest";
import { parseId } from "./parseId";

test("only decimal digits that give a safe integer above 0 are an id", () => {
  expect(parseId("12")).toBe(12);
  // The last text is 2 ** 53, one above the greatest safe integer.
  const refused = [undefined, "", "0", "-1", "1.5", "1e3", "0x10", " 1", "1/../2", "1?a", "1#", "9007199254740992"];
  expect(refused.filter(parseId)).toEqual([]);
});
