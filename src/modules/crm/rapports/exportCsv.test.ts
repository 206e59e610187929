import { expect, test } from "vitest";
import { buildCrmExportCsv } from "./exportCsv";

test("a French spreadsheet can add up the amounts, whose cents follow a comma", () =>
  expect(buildCrmExportCsv({ subject: "opportunities", rows: [{ title: "v1.5", montant: 1500.5 }] })).toContain(
    `"v1.5";"";"1500,5";`,
  ));

test("a file is its header, then its rows in the order of the columns, without a last line end", () => {
  const header = `"id";"client";"title";"type";"statut";"date";"responsable"`;
  const row = { date: "2026-01-02", id: 3, client: 'A"B', title: "  -5 %", type: "call", statut: "planned" };
  expect(buildCrmExportCsv({ subject: "activities", rows: [] })).toBe(header);
  expect(buildCrmExportCsv({ subject: "activities", rows: [row] })).toBe(
    `${header}\r\n"3";"A""B";"'  -5 %";"call";"planned";"2026-01-02";""`,
  );
});
