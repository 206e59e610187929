import { saveFile } from "@/core/shell/saveFile";
import type { ImportTemplate } from "./buildImportTemplate";

const workbookType = "application/vnd.openxmlformats-officedocument.spreadsheetml.sheet";

export const downloadImportTemplate = async (request: ImportTemplate & { templateFileName: string }) => {
  // Imported lazily, to keep the spreadsheet writer out of the pages' bundles.
  const { buildImportTemplate } = await import("./buildImportTemplate");
  await saveFile(new Blob([buildImportTemplate(request)], { type: workbookType }), request.templateFileName);
};
