import { activeEspaceFetch, activeEspaceRequest } from "@/core/api/activeEspace";
import { createOnce, read } from "@/core/api/requestInits";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { type ApiErrorCode, ApiHttpError } from "@/core/records/apiErrors";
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

/** Posts a snapshot; the answer holds the token of its PDF. No time limit: megabytes can leave over a slow line. */
export const requestPdf = (path: string, body: { html: string } & Record<string, unknown>) => {
  if (!crypto.randomUUID) throw new Error("Le générateur d’UUID du navigateur est requis pour demander le PDF.");
  return activeEspaceRequest(path, { ...createOnce(body, crypto.randomUUID()), timeoutMs: null });
};

type PdfFile = {
  /** The file route, without its token. */
  path: string;
  token: string;
  fileName: string;
  /** Who answers, as the subject of the sentences that refuse the answer. */
  label: string;
};

/** Fetches a PDF by its one-time token and hands it to the person. */
export const savePdf = async ({ path, token, fileName, label }: PdfFile) => {
  const response = await activeEspaceFetch(apiUrl(`${path}/${encodeURIComponent(token)}`), read);
  if (!response.ok) {
    const { status } = response;
    throw new TasmioExportHttpError(`Le téléchargement PDF a échoué (${status}) : ${await response.text()}`, status);
  }
  await saveFile(await validatePdfResponse(response, label), fileName);
  window.dispatchEvent(new Event("credits:changed"));
};
