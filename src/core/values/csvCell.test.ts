import { expect, test } from "vitest";
import { csvCell, withoutGuard } from "./csvCell";

test.each([
  ["=SUM(A1)", `"'=SUM(A1)"`],
  ["+261 34", `"'+261 34"`],
  ["\u0001\u00a0\n@x", `"'\u0001\u00a0\n@x"`],
  [-3, `"'-3"`],
  ["a=1", `"a=1"`],
  ["deux\nlignes", `"deux\nlignes"`],
  [1500.5, `"1500.5"`],
  [0, `"0"`],
  [null, `""`],
])("the value %j is the cell %j", (value, cell) => expect(csvCell(value)).toBe(cell));

test.each([
  ["'+261 34", "+261 34"],
  ["'  -5", "  -5"],
  ["'t Hof", "'t Hof"],
])("the cell %j was the text %j", (cell, text) => expect(withoutGuard(cell)).toBe(text));
