import type {
  ImportField,
  ImportMapping,
  ImportPreview,
  ImportPreviewRow,
  ImportValue,
} from "@/business/spreadsheets/records/importPreview";
import { withoutAccents } from "@/core/values/withoutAccents";
import { wordOf } from "@/core/values/words";
import type { Cell, Sheet } from "./readSpreadsheet";

type ValueTypes = { string: string; number: number; boolean: boolean; date: string };

/** The values of a row, typed by their fields. One that is blank or invalid is absent. */
export type ImportItem<Field extends ImportField> = { [One in Field as One["key"]]?: ValueTypes[One["type"]] };

/** Words the error of a cell that is blank though required, or that its field can't take. */
export type DescribeCell = (field: ImportField, fault: "missing" | "invalid") => string;

const toCode: DescribeCell = ({ key }, fault) => fault + key.charAt(0).toUpperCase() + key.slice(1);

const shownValidRows = 20;

/** For comparing what people type: without case, accents or repeated spaces. */
export const foldText = (text: string) =>
  withoutAccents(text).replaceAll("’", "'").replace(/\s+/g, " ").trim().toLowerCase();

/**
 * Maps the columns and judges every row: first by its fields, which gives the codes `missing<Key>` and `invalid<Key>`,
 * unless `describeCell` words them, then by `checkItem`.
 */
export const checkSheet = <Field extends ImportField>(
  sheet: Sheet,
  fields: readonly Field[],
  requested: ImportMapping,
  checkItem: (item: ImportItem<Field>) => string[],
  describeCell = toCode,
) => {
  const mapping = mapColumns(sheet.columns, fields, requested);
  const items: ImportItem<Field>[] = [];
  const rows = sheet.rows.map(({ row, cells }): ImportPreviewRow => {
    const { item, errors } = readItem(fields, (key) => cells.get(mapping[key] ?? ""), describeCell);
    // `readItem` gives each value its field's type, which the compiler can't follow.
    const typed = item as ImportItem<Field>;
    items.push(typed);
    errors.push(...checkItem(typed));
    const source = Object.fromEntries([...cells].map(([header, { value }]) => [header, value]));
    return { row, valid: errors.length === 0, item, source, errors };
  });

  const [valid, broken] = [rows.filter((row) => row.valid), rows.filter((row) => !row.valid)];
  const reply: ImportPreview = {
    columns: sheet.columns,
    fields,
    mapping,
    totalRows: rows.length,
    validRows: valid.length,
    errorRows: broken.length,
    // Every broken row is shown, and first, however far down the file it stands.
    preview: [...broken, ...valid.slice(0, shownValidRows)],
    rows,
    errors: broken.map(({ row, errors }) => ({ row, errors })),
  };
  return { reply, items };
};

/**
 * A field takes its requested column, or else the one named by its label or key. Without either it is left out rather
 * than mapped to "": the panel keeps the mapping for the next file, which may have that column.
 */
const mapColumns = (columns: string[], fields: readonly ImportField[], requested: ImportMapping): ImportMapping => {
  const findColumn = (name: string) => columns.find((column) => foldText(column.replace(/\*$/, "")) === foldText(name));
  const entries = fields.flatMap(({ key, label }) => {
    const column = ["", ...columns].find((one) => one === requested[key]) ?? findColumn(label) ?? findColumn(key);
    return column === undefined ? [] : [[key, column]];
  });
  return Object.fromEntries(entries);
};

const readItem = (
  fields: readonly ImportField[],
  cellOf: (key: string) => Cell | undefined,
  describeCell: DescribeCell,
) => {
  const item: Record<string, ImportValue> = {};
  const errors: string[] = [];
  for (const field of fields) {
    const cell = cellOf(field.key);
    const value = cell && readers[field.type](cell, field);
    if (cell?.isError) errors.push(`« ${field.label} » contient une formule en erreur.`);
    else if (cell && field.type === "number" && isUnclearNumber(cell)) errors.push(describeUnclearNumber(field, cell));
    else if (value !== undefined) item[field.key] = value;
    else if (cell) errors.push(describeCell(field, "invalid"));
    else if (field.required) errors.push(describeCell(field, "missing"));
  }
  return { item, errors };
};

/** As text, "1.500" is 1.5 for some and 1500 for others. */
const isUnclearNumber = ({ value, text }: Cell) => typeof value === "string" && /^-?[1-9]\d{0,2}[.,]\d{3}$/.test(text);

const describeUnclearNumber = ({ label }: ImportField, { text }: Cell) => {
  const decimal = String(Number(text.replace(",", "."))).replace(".", ",");
  return `« ${label} » : « ${text} » n’est pas clair. Écrivez ${text.replace(/[.,]/, "")} ou ${decimal}.`;
};

/** Each gives undefined for a cell that its field can't take. */
const readers: { [Type in keyof ValueTypes]: (cell: Cell, field: ImportField) => ValueTypes[Type] | undefined } = {
  string: ({ text }, { options, words = {} }) => {
    const isNamed = (option: string) => [option, wordOf(words, option)].map(foldText).includes(foldText(text));
    return options ? options.find(isNamed) : text;
  },

  number: ({ value, text }, { min = -Infinity }) => {
    const digits = text.replace(/\s/g, "").replace(",", ".");
    if (typeof value !== "number" && !/^-?\d+(\.\d+)?$/.test(digits)) return undefined;
    const number = typeof value === "number" ? value : Number(digits);
    return number >= min && Math.abs(number) <= Number.MAX_SAFE_INTEGER ? number : undefined;
  },

  boolean: ({ text }) => {
    if (/^(oui|vrai|true|1)$/i.test(text)) return true;
    return /^(non|faux|false|0)$/i.test(text) ? false : undefined;
  },

  date: ({ text }) => {
    const day = text.replace(/^(\d\d)\/(\d\d)\/(\d{4})$/, "$3-$2-$1");
    return /^\d{4}-\d\d-\d\d$/.test(day) && new Date(day).toJSON()?.startsWith(day) ? day : undefined;
  },
};
