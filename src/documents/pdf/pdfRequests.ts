import { activeEspaceFetch, activeEspaceRequest } from "@/core/api/activeEspace";
import { type ApiRequestInit, createOnce, read } from "@/core/api/requestInits";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { type ApiErrorCode, ApiHttpError, ApiNetworkError } from "@/core/records/apiErrors";
import { saveFile } from "@/core/shell/saveFile";
import { validatePdfResponse } from "./pdfDownloadValidation";

const codesByStatus: Record<number, ApiErrorCode> = {
  401: "authenticationRequired",
  402: "paymentRequired",
  403: "forbidden",
  404: "routeNotFound",
};

export class TasmioExportHttpError extends ApiHttpError {
  override readonly name = "TasmioExportHttpError";

  constructor(message: string, status: number) {
    const code = codesByStatus[status] ?? "internalError";
    super(status, { code, message, details: null, fieldErrors: {}, requestId: "tasmio-pdf-download" });
  }
}

/** The server keeps the PDF for some minutes, and charges the same pages once. */
const wordLostConnection = (error: unknown) => {
  if (!(error instanceof ApiNetworkError)) throw error;
  throw new Error("La connexion a été perdue avant l’arrivée du PDF. Réessayez : il ne sera pas débité deux fois.", {
    cause: error,
  });
};

/** Posts a snapshot; the answer holds the token of its PDF. No time limit: megabytes can leave over a slow line. */
export const requestPdf = (path: string, body: { html: string } & Record<string, unknown>) => {
  if (!crypto.randomUUID) throw new Error("Le générateur d’UUID du navigateur est requis pour demander le PDF.");
  const init: ApiRequestInit = { ...createOnce(body, crypto.randomUUID()), timeoutMs: null, keepsPageShown: true };
  return activeEspaceRequest(path, init).catch(wordLostConnection);
};

type PdfFile = {
  /** The file route, without its token. */
  path: string;
  token: string;
  fileName: string;
  /** Who answers, as the subject of the sentences that refuse the answer. */
  label: string;
};

const fetchPdf = async ({ path, token, label }: PdfFile) => {
  const init: ApiRequestInit = { ...read, keepsPageShown: true };
  const response = await activeEspaceFetch(apiUrl(`${path}/${encodeURIComponent(token)}`), init);
  if (!response.ok) {
    const { status } = response;
    throw new TasmioExportHttpError(`Le téléchargement PDF a échoué (${status}) : ${await response.text()}`, status);
  }
  return validatePdfResponse(response, label);
};

/** The PDF is paid for by now: a lost answer is asked for again, after these pauses. */
const retryDelaysMs = [500, 2000, 5000];

const fetchPdfPatiently = async (file: PdfFile, attempt = 0): Promise<Blob> => {
  try {
    return await fetchPdf(file);
  } catch (error) {
    const delay = retryDelaysMs[attempt];
    if (delay === undefined || !(error instanceof ApiNetworkError)) throw error;
    await new Promise((resolve) => setTimeout(resolve, delay));
    return fetchPdfPatiently(file, attempt + 1);
  }
};

/** Fetches a PDF by its token and hands it to the person. */
export const savePdf = async (file: PdfFile) => {
  await saveFile(await fetchPdfPatiently(file).catch(wordLostConnection), file.fileName);
  window.dispatchEvent(new Event("credits:changed"));
};
