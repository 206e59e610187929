import { type CrmExport, crmExportColumns } from "../records/report";

const isBlankOrControl = (character: string) => character <= "\u001f" || /\s/.test(character);

/** A spreadsheet would run such a text as a formula. */
const looksLikeFormula = (text: string) => /[=+@-]/.test([...text].find((char) => !isBlankOrControl(char)) ?? "");

export const csvCell = (value: string | number | null | undefined) => {
  const text = String(value ?? "");
  return `"${looksLikeFormula(text) ? "'" : ""}${text.replaceAll('"', '""')}"`;
};

export const buildCrmExportCsv = ({ subject, rows }: Pick<CrmExport, "subject" | "rows">) => {
  const columns = crmExportColumns[subject] ?? crmExportColumns.activities;
  const lines = [columns, ...rows.map((row) => columns.map((column) => row[column]))];
  return lines.map((cells) => cells.map(csvCell).join(";")).join("\r\n");
};
