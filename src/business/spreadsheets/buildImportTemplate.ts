import { utils, write } from "@e965/xlsx";
import { patchTemplate, type TemplateList } from "./patchTemplate";
import { type ImportField, type ImportValue, importHeaderOf } from "./records/importPreview";

export type ImportTemplate = {
  fields: readonly ImportField[];
  /** More allowed values, by field key: the workspace's active references. */
  templateOptions?: Record<string, readonly (string | number)[]>;
  /** Allowed values that say nothing by themselves, such as ids, each with its name: the help sheet lists them. */
  namedOptions?: Record<string, readonly [option: string | number, name: string][]>;
  workbookTitle: string;
  workbookDescription: string;
};

/** The bytes of a workbook: the sheet to fill, its help, and the hidden values of its drop-down lists. */
export const buildImportTemplate = ({
  fields,
  templateOptions,
  namedOptions = {},
  workbookTitle,
  workbookDescription,
}: ImportTemplate) => {
  const lists = fields
    .map((field) => ({ field, values: allowedValues(field, templateOptions?.[field.key]) }))
    .filter(({ values }) => values.length > 0);

  const workbook = utils.book_new();
  utils.book_append_sheet(workbook, importSheet(fields), "Import");
  utils.book_append_sheet(workbook, helpSheet(fields, namedOptions), "Aide");
  utils.book_append_sheet(workbook, listsSheet(lists), "Listes");
  workbook.Workbook = { Sheets: [{ Hidden: 0 }, { Hidden: 0 }, { Hidden: 1 }] };
  workbook.Props = {
    Title: workbookTitle,
    Subject: workbookDescription,
    Author: "Brevantil",
    Company: "Brevantil",
    Comments: "Modèle contrôlé généré depuis les référentiels actifs de l’espace.",
  };
  const written = write(workbook, { type: "array", bookType: "xlsx", cellStyles: true, bookSST: true });
  return patchTemplate(new Uint8Array(written), fields, lists);
};

const allowedValues = ({ options = [] }: ImportField, extra: readonly (string | number)[] = []) => [
  ...new Set([...options, ...extra].map((value) => String(value).trim()).filter(Boolean)),
];

const sheetOf = (rows: (ImportValue | undefined)[][], widths: number[]) => ({
  // The writer needs a range, which a sheet without cells lacks.
  "!ref": "A1:A1",
  ...utils.aoa_to_sheet(rows),
  "!cols": widths.map((wch) => ({ wch })),
  "!rows": [{ hpt: 28 }],
});

const importSheet = (fields: readonly ImportField[]) => ({
  ...sheetOf(
    [fields.map(importHeaderOf)],
    fields.map(({ label }) => Math.max(14, label.length + 2)),
  ),
  "!autofilter": { ref: `A1:${utils.encode_col(Math.max(0, fields.length - 1))}1` },
});

const helpSheet = (fields: readonly ImportField[], namedOptions: NonNullable<ImportTemplate["namedOptions"]>) => {
  const header = ["Colonne Excel", "Champ interne", "Type", "Obligatoire", "Exemple", "Règle / utilisation"];
  const rows = fields.flatMap(({ label, key, type, required, example, description }) => [
    [label, key, type, required ? "Oui" : "Non", example, description],
    ...(namedOptions[key] ?? []).map(([option, name]) => [label, "", "", "", option, name]),
  ]);
  return sheetOf([header, ...rows], [32, 28, 14, 14, 32, 64]);
};

const listsSheet = (lists: TemplateList[]) => {
  const columns = lists.map(({ field, values }) => [field.key, field.label, ...values]);
  const length = Math.max(0, ...columns.map((column) => column.length));
  return sheetOf(
    Array.from({ length }, (_, row) => columns.map((column) => column[row])),
    lists.map(({ field, values }) => Math.max(18, ...[field.label, ...values].map((text) => text.length + 2))),
  );
};
