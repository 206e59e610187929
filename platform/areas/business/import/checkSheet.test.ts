import { utils, write } from "@e965/xlsx";
import { type TestCell, workbookOf } from "@tests/helpers/files/spreadsheets";
import { expect, test } from "vitest";
import type { ImportField, ImportMapping } from "@/business/spreadsheets/records/importPreview";
import { partnerImportFields } from "@/business/spreadsheets/records/partnerImportFields";
import { assetImportFields } from "@/modules/assets/records/assetImportFields";
import { checkSheet } from "./checkSheet";
import { readSpreadsheet } from "./readSpreadsheet";

const check = (fields: readonly ImportField[], rows: TestCell[][], mapping: ImportMapping = {}) => {
  const sheet = readSpreadsheet({ content: workbookOf(rows) });
  return checkSheet(sheet, fields, mapping, { check: () => [], currency: "MGA" }).reply;
};

test("columns are found by label or key, unless the mapping names one of the file’s or none", () => {
  const { mapping, rows } = check(
    partnerImportFields,
    [
      [],
      ["NOM *", "telephone", "Ville", "Ville", "Pays", "Email"],
      [],
      ["Soa", { t: "n", v: 42, z: "0000" }, "A", "B"],
    ],
    { ville: "Ville (2)", pays: "", email: "Colonne d’un autre fichier" },
  );
  expect(mapping).toEqual({ name: "NOM *", telephone: "telephone", ville: "Ville (2)", pays: "", email: "Email" });
  expect(rows).toMatchObject([{ row: 4, errors: ["missingType", "missingNaturePartenaire"] }]);
  expect(rows[0]?.item).toEqual({ name: "Soa", telephone: "0042", ville: "B" });
});

const fields = [{ key: "rate", label: "Taux", type: "number" }] as const;
test.each<[string, TestCell, number | undefined]>([
  ["a percentage", { t: "n", v: 0.07, z: "0.0%" }, 7],
  ["a plain per cent sign", { t: "n", v: 7, z: '0" %"' }, 7],
  ["a clear text", "1 500,25", 1500.25],
  ["a text that may be 1.5 or 1500", "1.500", undefined],
  ["a formula without its result", { t: "z", f: "10*2" }, undefined],
  ["a formula that gives 0", { t: "n", f: "10-10", v: 0 }, 0],
])("the number cell with %s is read", (_, cell, number) => {
  const [row] = check(fields, [
    ["Taux", "Nom"],
    [cell, "Soa"],
  ]).rows;
  expect(row?.item.rate).toBe(number);
  expect(row?.valid).toBe(number !== undefined);
});

test.each<[TestCell, string | undefined]>([
  [{ t: "n", v: 46037, z: "dd/mm/yyyy" }, "2026-01-15"],
  ["2026-01-15", "2026-01-15"],
  ["02/01/2026", "2026-01-02"],
  ["2026-02-30", undefined],
  [12, undefined],
])("the date cell %j is read as %s", (cell, day) => {
  const [row] = check(assetImportFields, [["Date achat *"], [cell]]).rows;
  expect(row?.item.purchaseDate).toBe(day);
  expect(row?.errors.includes("invalidPurchaseDate")).toBe(!day);
});

test.each(["xlsx", "biff8"] as const)("in an %s file, cells merged downwards refuse the rows below", (bookType) => {
  const sheet = utils.aoa_to_sheet([
    ["Nom", "Catégorie", "Note", "Rayon"],
    ["Riz", "", "", "Sec"],
    ["Thé", "Boissons"],
    ["Café"],
    ["Sel"],
    ["Poivre", "Épices"],
    [],
    ["Vanille"],
  ]);
  const merges = {
    headings: "B1:B2",
    value: "B3:C4",
    "row alone": "A5:B5",
    "rest of the column": "B6:B65536",
    "blank cells": "C5:C6",
    "column that isn’t imported": "D2:D4",
  };
  sheet["!merges"] = Object.values(merges).map(utils.decode_range);
  const content = write(utils.book_new(sheet), { type: "buffer", bookType });
  const fields = ["Nom", "Catégorie", "Note"].map((label) => ({ key: label, label, type: "string" }) as const);
  const { errors } = checkSheet(readSpreadsheet({ content }), fields, {}, { check: () => [] }).reply;
  const refuse = (row: number, range: string) => ({
    row,
    errors: [`Cellules fusionnées (${range}) : défusionnez-les et écrivez la valeur sur chaque ligne.`],
  });
  expect(errors).toEqual([refuse(4, "B3:C4"), refuse(8, "B6:B65536")]);
});
