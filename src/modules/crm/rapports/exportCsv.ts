import { csvCell } from "@/core/values/csvCell";
import { type CrmExport, crmExportColumns } from "../records/report";

export const buildCrmExportCsv = ({ subject, rows }: Pick<CrmExport, "subject" | "rows">) => {
  const columns = crmExportColumns[subject] ?? crmExportColumns.activities;
  const lines = [columns, ...rows.map((row) => columns.map((column) => row[column]))];
  return lines.map((cells) => cells.map(csvCell).join(";")).join("\r\n");
};
