import { type Words, wordOf } from "@/core/values/words";

/** A cell's value; a date is written "2026-01-15". */
export type ImportValue = string | number | boolean;

/** One column of an import template. */
export type ImportField = {
  key: string;
  label: string;
  /** Other headings of the column, such as the label in the record’s form. */
  aliases?: readonly string[];
  type: "string" | "number" | "boolean" | "date";
  required?: boolean;
  /** Shown in the help sheet, like `description`. */
  example?: ImportValue;
  options?: readonly string[];
  /** The words under which an export shows these options: a cell may hold either. */
  words?: Words;
  description?: string;
  min?: number;
  /** How many decimals a number may have, three by default; "currency" for an amount. */
  decimals?: number | "currency";
  /** Spreadsheets keep telephones as numbers, without the 0 or the + that they start with. */
  isTelephone?: boolean;
};

/** From a field's key to the header of its column. "" means not mapped; for a missing key the server proposes a column. */
export type ImportMapping = Record<string, string>;

export type ImportPreviewRow = {
  /** The row's number in the spreadsheet. */
  row: number;
  valid: boolean;
  /** The values read, by field key. */
  item: Record<string, ImportValue>;
  /** The cells, by column header. */
  source: Record<string, ImportValue>;
  /** Codes or sentences. */
  errors: string[];
};

/** The answer to a preview and to a commit. */
export type ImportPreview = {
  /** The name of the sheet that was read. */
  sheet: string;
  columns: string[];
  fields: readonly ImportField[];
  /** The mapping that the server applied. */
  mapping: ImportMapping;
  totalRows: number;
  validRows: number;
  errorRows: number;
  /** The rows to show. */
  preview: ImportPreviewRow[];
  rows: ImportPreviewRow[];
  errors: Pick<ImportPreviewRow, "row" | "errors">[];
  /** After a commit only. */
  created?: { id: number }[];
};

/** The values that a cell of the field may hold, as people read them. */
export const optionWordsOf = ({ options = [], words = {} }: ImportField) =>
  options.map((option) => wordOf(words, option));

/** The field's header in the template. */
export const importHeaderOf = ({ label, required }: ImportField) => (required ? `${label} *` : label);
