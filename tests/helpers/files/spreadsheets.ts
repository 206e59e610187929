import { type CellObject, utils, write } from "@e965/xlsx";
import { type ImportField, type ImportValue, importHeaderOf } from "@/business/spreadsheets/records/importPreview";
import { productImportFields } from "@/business/spreadsheets/records/productImportFields";

export type TestCell = ImportValue | CellObject | undefined;

/** The bytes of a workbook with one sheet. */
export const workbookOf = (rows: TestCell[][], bookType: "xlsx" | "xls" = "xlsx"): Buffer<ArrayBuffer> =>
  write(utils.book_new(utils.aoa_to_sheet(rows)), { type: "buffer", bookType });

/** The template's header, then a valid product for each entry, with its cells changed by field key. */
export const productRows = (products: Record<string, TestCell>[]): TestCell[][] => {
  const fields: readonly ImportField[] = productImportFields;
  const rows = products.map((changes, index) => {
    const cells: Record<string, TestCell> = {
      name: `Produit importé ${index + 1}`,
      sku: `IMP-${index + 1}`,
      productType: "Stockable",
      salePrice: 1500,
      costPrice: 1000,
      minStock: 5,
      allowNegativeStock: "Non",
      active: "Oui",
      ...changes,
    };
    return fields.map(({ key }) => cells[key]);
  });
  return [fields.map(importHeaderOf), ...rows];
};
