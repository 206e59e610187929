import { ApiNetworkError, ApiProtocolError } from "@/core/records/apiErrors";
import { withBridgeHeaders } from "@/core/shell/bridgeFetch";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { noteModuleAnswer } from "../moduleAvailability";
import { dropPrefetchedAnswers } from "../prefetchedRequests";
import { readErrorEnvelope, refuseLostAnswer } from "./apiAnswer";
import { apiUrl } from "./apiUrl";
import { apiHeaders, isOnline } from "./sendApiRequest";

export type UploadRequest = {
  method: string;
  headers: HeadersInit;
  body: XMLHttpRequestBodyInit;
  onUploadProgress: ((event: ProgressEvent) => void) | null;
};

export type UploadResult = { status: number; responseText: string };

/** Uploads through XMLHttpRequest, since `fetch` reports no upload progress. */
export const sendUpload = async (
  path: string,
  espaceId: number,
  { method, headers, body, onUploadProgress }: UploadRequest,
): Promise<UploadResult> => {
  const sentHeaders = await withBridgeHeaders(apiHeaders(headers, espaceId));
  const bridge = getNativeBridge();
  const request = new XMLHttpRequest();
  request.open(method, apiUrl(path));
  request.withCredentials = bridge === null;
  for (const [name, value] of sentHeaders) request.setRequestHeader(name, value);
  if (onUploadProgress) request.upload.addEventListener("progress", onUploadProgress);

  const mayBeSaved = isOnline();
  await new Promise((resolve, reject) => {
    request.onload = resolve;
    request.onabort = () => reject(new DOMException("La requête XHR a été annulée.", "AbortError"));
    request.onerror = () =>
      reject(new ApiNetworkError(new Error("La requête XHR authentifiée n’a pas atteint le serveur."), mayBeSaved));
    request.send(body);
  }).finally(dropPrefetchedAnswers);

  const { status, responseText } = request;
  await noteModuleAnswer(path, status, async () => JSON.parse(responseText));
  await bridge?.receiveHeaders((name) => request.getResponseHeader(name));
  refuseLostAnswer(status, request.getResponseHeader("content-type"), responseText);
  return { status, responseText };
};

export const readUploadError = ({ status, responseText }: UploadResult) => {
  try {
    return readErrorEnvelope(JSON.parse(responseText), status);
  } catch (error) {
    if (error instanceof ApiProtocolError) throw error;
    throw new ApiProtocolError("La réponse XHR d’erreur contient un JSON invalide.", status);
  }
};
