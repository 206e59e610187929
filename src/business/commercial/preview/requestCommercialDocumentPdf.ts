import { buildFrozenDocumentPdfHtml } from "@/documents/pdf/buildFrozenDocumentPdfHtml";
import { parsePdfTokenResponse, validatePdfFileName } from "@/documents/pdf/pdfDownloadValidation";
import { requestPdf, savePdf } from "@/documents/pdf/pdfRequests";

type PdfRequest = {
  /** Holds the laid-out preview. */
  root: HTMLElement | null;
  title: string;
  fileName: string;
  requestPath: `/${string}`;
  downloadPath: `/${string}`;
  /** The version that the preview shows. */
  updatedAt: string | undefined;
};

/** Has the server print the preview, and hands the file to the person. */
export const requestCommercialDocumentPdf = async ({
  root,
  title,
  fileName,
  requestPath,
  downloadPath,
  updatedAt,
}: PdfRequest) => {
  if (!root) throw new Error("L’élément racine du document PDF est requis.");
  if (!title.trim()) throw new Error("Le titre du document PDF est requis.");
  if (title !== title.trim()) throw new Error("Le titre du document PDF ne doit contenir aucun espace périphérique.");
  if (!crypto.randomUUID) throw new Error("window.crypto.randomUUID est requis pour demander le PDF.");
  validatePdfFileName(fileName, "Le nom du fichier PDF");

  const html = await buildFrozenDocumentPdfHtml(root, title);
  const token = parsePdfTokenResponse(await requestPdf(requestPath, { html, filename: fileName, updatedAt }));
  await savePdf({ path: downloadPath, token, fileName, label: "Le backend" });
};
