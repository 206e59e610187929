/*
 * Downloads a saved CV as a PDF: it freezes the preview into HTML, posts that for a token, then
 * fetches the file by the token and saves it. Each step waits for the one before, and any failed
 * check throws and ends the export there.
 */
import { isPositiveInteger } from "@/core/records/parseId";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Cv } from "../records/cv";
import { assertCvModelId } from "../records/cvModelIds";
import { validatePdfToken } from "./pdfDownloadValidation";
import { requestPdf, savePdf } from "./pdfRequests";

/** Without what a name may hold and a file's name may not: "Rabe/Solo". */
export const cvPdfFileName = (nom: string) => {
  if (!nom) throw new Error("Le nom du CV est requis pour le fichier PDF.");
  if (nom !== nom.trim()) throw new Error("Le nom du CV ne doit contenir aucun espace périphérique.");
  // A run of spaces, slashes, quotes and control characters becomes one space, so Rabe/Solo "Coco"
  // gives "Cv de Rabe Solo Coco.pdf", its last quote trimmed away.
  return `Cv de ${nom.replace(/[\s/\\"\p{Cc}]+/gu, " ").trim()}.pdf`;
};

export const parseCvPdfTokenResponse = (reply: unknown) => {
  if (!isPlainObject(reply)) throw new Error("La réponse PDF TASMIO doit être un objet strict.");
  if (typeof reply.modelCv !== "string") throw new Error("Le modèle retourné pour le PDF TASMIO est invalide.");
  const modelCv = assertCvModelId(reply.modelCv);
  return { token: validatePdfToken(reply.token), modelCv };
};

type CvDownload = { dataCv: { cv: Cv }; cvRootEl: Element; cvId: number; nom: string };

/** Downloads the saved CV whose preview stands under `cvRootEl`. */
export const downloadCvPdf = async ({ dataCv: { cv }, cvRootEl, cvId, nom }: CvDownload) => {
  if (!isPositiveInteger(cvId)) throw new Error("cvId doit être un entier strictement positif.");
  if (cv.id !== cvId) throw new Error("Le CV affiché ne correspond pas au CV demandé.");
  if (!nom?.trim()) throw new Error("Le nom du CV est requis pour télécharger le PDF.");
  // Built before the costly freezing, since it also refuses a name with spaces at its ends, which
  // the check above lets through.
  const fileName = cvPdfFileName(nom);

  const { buildFrozenDocumentPdfHtml } = await import("./buildFrozenDocumentPdfHtml");
  const html = await buildFrozenDocumentPdfHtml(cvRootEl, `CV de ${nom}`);
  const body = { html, nom, cvId, modelCv: cv.modelCv };
  const { token, modelCv } = parseCvPdfTokenResponse(await requestPdf("/api/tasmio/telechargement/request", body));
  // Compared before the file is fetched, so a PDF made with another model isn't saved.
  if (modelCv !== cv.modelCv) throw new Error("Le modèle retourné par le backend ne correspond pas au CV demandé.");
  await savePdf({ path: "/api/tasmio/telechargement/pdf", token, fileName, label: "Le backend TASMIO" });
};
