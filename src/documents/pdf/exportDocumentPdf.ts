/*
 * Saves a previewed document as a PDF by freezing it, posting the HTML for a token and fetching
 * the file with that token. All arguments are checked first, so bad input costs neither a freeze
 * nor a request.
 */
import { isPositiveInteger } from "@/core/records/parseId";
import { withoutAccents } from "@/core/values/withoutAccents";
import { parsePdfTokenResponse, validatePdfFileName } from "./pdfDownloadValidation";
import { requestPdf, savePdf } from "./pdfRequests";

export const documentPdfFileName = ({ titre }: { titre: string }) => {
  // Accents go first, or é would turn into a hyphen. A run of other characters gives one hyphen,
  // so " – " becomes "-" and at most one is left to cut at each end. A title such as "?!" leaves
  // nothing and takes the fixed name.
  const slug = withoutAccents(titre)
    .replace(/[^a-zA-Z0-9]+/g, "-")
    .replace(/^-|-$/g, "");
  return `${slug.toLowerCase() || "document-tasmio"}.pdf`;
};

type DocumentExport = { documentId: number; rootEl: Element; title: string; filename: string };

/** Downloads the letter or job request whose preview stands under `rootEl`. */
export const exportDocumentPdf = async ({ documentId, rootEl, title, filename }: DocumentExport) => {
  if (!isPositiveInteger(documentId)) throw new Error("documentId est requis pour exporter le PDF.");
  if (!title) throw new Error("Le titre du document est requis pour exporter le PDF.");
  if (title !== title.trim()) throw new Error("Le titre du document ne doit contenir aucun espace périphérique.");
  validatePdfFileName(filename, "Le nom du fichier PDF TASMIO");

  const { buildFrozenDocumentPdfHtml } = await import("./buildFrozenDocumentPdfHtml");
  const html = await buildFrozenDocumentPdfHtml(rootEl, title);
  const body = { documentId, html, nom: title, filename };
  const token = parsePdfTokenResponse(await requestPdf(`/api/tasmio/documents/${documentId}/pdf/request`, body));
  const label = "Le backend du document TASMIO";
  await savePdf({ path: "/api/tasmio/documents/pdf", token, fileName: filename, label });
};
