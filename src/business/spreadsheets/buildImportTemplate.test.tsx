import { strFromU8, unzipSync } from "fflate";
import { expect, test } from "vitest";
import { buildImportTemplate, type ImportTemplate } from "./buildImportTemplate";
import { productImportFields } from "./records/productImportFields";

/** Reads the workbook back with the browser's XML parser. */
const open = (
  fields: ImportTemplate["fields"],
  templateOptions?: ImportTemplate["templateOptions"],
  namedOptions?: ImportTemplate["namedOptions"],
) => {
  const parts = unzipSync(
    buildImportTemplate({ fields, templateOptions, namedOptions, workbookTitle: "T", workbookDescription: "D" }),
  );
  const select = (part: string, selector: string) => {
    const xml = new DOMParser().parseFromString(strFromU8(parts[`xl/${part}.xml`] ?? new Uint8Array()), "text/xml");
    expect(xml.querySelector("parsererror")).toBeNull();
    return [...xml.querySelectorAll(selector)];
  };
  const attributes = (part: string, selector: string, name: string) =>
    select(part, selector).map((element) => element.getAttribute(name));
  const texts = (sheet: number, cells: string) => {
    const strings = select("sharedStrings", "si");
    return select(`worksheets/sheet${sheet}`, cells).map((cell) => strings[Number(cell.textContent)]?.textContent);
  };
  const colorOf = (sheet: number, cell: string) => {
    const [format] = attributes(`worksheets/sheet${sheet}`, `c[r=${cell}]`, "s");
    const fill = attributes("styles", "cellXfs > xf", "fillId")[Number(format)];
    return select("styles", "fill")[Number(fill)]?.querySelector("fgColor")?.getAttribute("rgb");
  };
  return { select, attributes, texts, colorOf };
};

const importSheet = "worksheets/sheet1";

test("the products’ template without a warehouse has its lists, rules, widths and headers", () => {
  const { select, attributes, texts, colorOf } = open(productImportFields, {
    productType: [" Service "],
    categoryCode: ["A — Sel & <poivre>", "B — Riz", " "],
    unitCode: ["U — Unité"],
    initialWarehouseName: [],
  });
  const rules = select(importSheet, "autoFilter + dataValidations > dataValidation").map((rule) =>
    [...["sqref", "type", "allowBlank"].map((name) => rule.getAttribute(name)), rule.textContent].join(" "),
  );
  expect(rules).toEqual([
    'E2:E1000 list 0 INDIRECT("Listes!A$3:A5")',
    'F2:F1000 list 1 INDIRECT("Listes!B$3:B4")',
    'G2:G1000 list 1 INDIRECT("Listes!C$3:C3")',
    'O2:O1000 list 0 INDIRECT("Listes!D$3:D4")',
    'P2:P1000 list 0 INDIRECT("Listes!E$3:E4")',
    "H2:H1000 decimal 0 0",
    "I2:I1000 decimal 0 0",
    "J2:J1000 decimal 0 0",
    "K2:K1000 decimal 1 0",
  ]);
  expect(texts(3, "c[r^=B]")).toEqual(["categoryCode", "Catégorie", "A — Sel & <poivre>", "B — Riz"]);
  expect(attributes("workbook", "sheet[state=hidden]", "name")).toEqual(["Listes"]);
  expect(attributes(importSheet, "sheetView > pane[state=frozen]", "topLeftCell")).toEqual(["A2"]);

  const widths = attributes(importSheet, "col", "width").map((width) => Math.floor(Number(width)));
  expect([widths[1], widths[13]]).toEqual([14, 29]);
  const numberFormats = attributes("styles", "cellXfs > xf", "numFmtId");
  const columnFormats = attributes(importSheet, "col", "style").map(
    (format) => format && numberFormats[Number(format)],
  );
  // The barcode is a text, the price a number.
  expect([columnFormats[3], columnFormats[7]]).toEqual(["49", null]);
  expect(texts(1, "c[r=B1], c[r=C1]")).toEqual(["SKU *", "Référence"]);
  const colors = [colorOf(1, "B1"), colorOf(1, "C1"), colorOf(2, "F1"), colorOf(3, "E1"), colorOf(2, "A11")];
  expect(colors).toEqual(["FFF59E0B", "FF243B53", "FF486581", "FF829AB1", undefined]);
});

test("the help sheet says what each id stands for, below its field", () => {
  const { texts } = open([{ key: "categoryId", label: "ID catégorie", type: "number" }], undefined, {
    categoryId: [
      [10, "Fours (Cuisine)"],
      [13, "Congélateurs (Froid)"],
    ],
  });
  expect(texts(2, "c[r^=F]").slice(1)).toEqual(["Fours (Cuisine)", "Congélateurs (Froid)"]);
});

const flags = Array.from({ length: 34 }, (_, index) => ({
  key: `flag${index}`,
  label: `Drapeau ${index}`,
  type: "boolean" as const,
  ...(index > 30 && { options: ["true", "false"] }),
}));

test.each([
  { fields: flags, filter: "A1:AH1", rules: ["list", "list", "list"] },
  { fields: [], filter: "A1", rules: [] },
])("a template filtered on $filter has no number rule", ({ fields, filter, rules }) => {
  const { attributes } = open(fields);
  expect(attributes(importSheet, "autoFilter", "ref")).toEqual([filter]);
  expect(attributes(importSheet, "dataValidation", "type")).toEqual(rules);
});
