/*
 * Provides the Word export, the copy and the text download of a finished recognition. Each action
 * checks that it has something to deliver before acting, and its errors end up in the job's error,
 * where the page picks them up for a toast.
 */
import { saveFile } from "@/core/shell/saveFile";
import { useAction } from "@/ui/data/useAction";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { ocrApi } from "../ocrApi";
import { ocrOutputName } from "../records/ocrJob";
import type { OcrJobTracking } from "./useOcrJob";

/** The three ways in which the whole text leaves the page. They report through the job's error and notice. */
export const useOcrOutputs = (job: OcrJobTracking) => {
  const { result, resultJobId, resultFilename, clearFeedback, reportError, reportNotice } = job;
  const reporting = {
    inlineError: true,
    onError: (error: unknown) => reportError(getErrorMessage(error, String(error))),
  };

  const exportWord = useAction(async () => {
    // Uses the id stored with the result, because activeJobId is null again once the job has
    // finished.
    if (!resultJobId) throw new Error("Aucun résultat OCR temporaire disponible.");
    clearFeedback();
    const { blob, filename } = await ocrApi.exportWord(resultJobId);
    await saveFile(blob, filename);
    // Reached only if both the export and the save succeeded, since a rejection leaves the action
    // earlier.
    reportNotice("Document Word téléchargé.");
  }, reporting);

  const copyText = useAction(async () => {
    // Covers a missing result and a text made only of white space. The trim is just for this test:
    // the text is copied with its spacing intact.
    if (!result?.text.trim()) throw new Error("Aucun texte OCR à copier.");
    clearFeedback();
    await navigator.clipboard.writeText(result.text);
    reportNotice("Texte OCR copié.");
  }, reporting);

  const saveText = useAction(async () => {
    if (!result || !resultFilename) throw new Error("Résultat OCR ou nom du fichier manquant.");
    if (!result.text.trim()) throw new Error("Le résultat OCR ne contient aucun texte.");
    // The name derives from the source document: "bail.pdf" is saved as "bail.ocr.txt".
    await saveFile(new Blob([result.text], { type: "text/plain;charset=utf-8" }), ocrOutputName(resultFilename, "txt"));
  }, reporting);

  return { exportWord, copyText, saveText };
};
