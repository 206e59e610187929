import { expect, test } from "vitest";
import { buildCrmExportCsv, csvCell } from "./exportCsv";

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

test("a file is its header, then its rows in the order of the columns, without a last line end", () => {
  const header = `"id";"client";"title";"type";"statut";"date";"responsable"`;
  const row = { date: "2026-01-02", id: 3, client: 'A"B', title: "  -5 %", type: "call", statut: "planned" };
  expect(buildCrmExportCsv({ subject: "activities", rows: [] })).toBe(header);
  expect(buildCrmExportCsv({ subject: "activities", rows: [row] })).toBe(
    `${header}\r\n"3";"A""B";"'  -5 %";"call";"planned";"2026-01-02";""`,
  );
});
