import { toCsv } from "@/core/values/csvCell";
import { type CrmExport, crmExportColumns } from "../records/report";

export const buildCrmExportCsv = ({ subject, rows }: Pick<CrmExport, "subject" | "rows">) => {
  const columns = crmExportColumns[subject] ?? crmExportColumns.activities;
  return toCsv([columns, ...rows.map((row) => columns.map((column) => cellOf(column, row[column])))]);
};

/** A French spreadsheet takes "1500.5" for a text, which a sum skips. */
const cellOf = (column: string, value: string | number | null | undefined) =>
  column === "montant" ? String(value ?? "").replace(".", ",") : value;
