import { ApiHttpError, ApiProtocolError } from "@/core/records/apiErrors";
import type { ApiRequestInit } from "./requestInits";
import { readApiData, readErrorAnswer } from "./transport/apiAnswer";
import { checkApiPath, refuseModuleRoute, toApiPath } from "./transport/apiPath";
import { sendApiRequest } from "./transport/sendApiRequest";
import { readUploadError, sendUpload, type UploadRequest } from "./transport/sendUpload";
import { sendWithSessionRetry } from "./transport/sendWithSessionRetry";
import { withTimeLimit } from "./transport/withTimeLimit";

/** The data of a request in the user's own scope, outside any workspace. */
export const requestJson = async (path: string, credentials: RequestCredentials, init: ApiRequestInit) => {
  checkApiPath(path);
  refuseModuleRoute(path);
  return readJsonInTime(init, (timed) => sendInSession(path, credentials, null, timed));
};

/** The data of a request in a workspace. Call it through `espaceClient`, which ends it when the workspace changes. */
export const requestEspaceJson = async (path: string, espaceId: number, init: ApiRequestInit) => {
  checkApiPath(path);
  return readJsonInTime(init, (timed) => sendInSession(path, "include", espaceId, timed));
};

/** The data of a request sent without a session. */
export const requestPublicJson = async (path: string, init: ApiRequestInit) => {
  checkApiPath(path);
  refuseCredentials(init, "public");
  return readJsonInTime(init, (timed) => sendApiRequest(path, "omit", null, timed));
};

/** The answer itself, whatever its status, in the user's own scope. */
export const authenticatedFetch = async (target: string | URL, init: RequestInit) => {
  refuseCredentials(init, "authentifié");
  const path = toApiPath(target);
  refuseModuleRoute(path);
  return sendInSession(path, "include", null, init);
};

/** The answer itself, whatever its status, in a workspace. */
export const authenticatedEspaceFetch = async (target: string | URL, espaceId: number, init: RequestInit) => {
  refuseCredentials(init, "authentifié");
  return sendInSession(toApiPath(target), "include", espaceId, init);
};

export const authenticatedEspaceBlob = async (target: string | URL, espaceId: number, init: RequestInit) => {
  const answer = await authenticatedEspaceFetch(target, espaceId, init);
  if (!answer.ok) throw new ApiHttpError(answer.status, await readErrorAnswer(answer));
  if (!answer.headers.get("content-type")?.trim())
    throw new ApiProtocolError("La réponse binaire API doit déclarer son type de contenu.", answer.status);
  const blob = await answer.blob();
  if (blob.size === 0) throw new ApiProtocolError("La réponse binaire API est vide.", answer.status);
  return blob;
};

/** Uploads a file with progress events; the result comes back whatever its status. */
export const authenticatedEspaceUpload = async (target: string | URL, espaceId: number, upload: UploadRequest) => {
  const path = toApiPath(target);
  if (!upload.method.trim()) throw new Error("La méthode de la requête XHR authentifiée est obligatoire.");
  return sendWithSessionRetry(path, () => sendUpload(path, espaceId, upload), readUploadError);
};

const readJsonInTime = (init: ApiRequestInit, send: (init: RequestInit) => Promise<Response>) =>
  withTimeLimit(init, async (timed) => readApiData(await send(timed)));

const sendInSession = (path: string, credentials: RequestCredentials, espaceId: number | null, init: RequestInit) =>
  sendWithSessionRetry(
    path,
    () => sendApiRequest(path, credentials, espaceId, init),
    // The caller still has the answer's own body to read.
    (answer) => readErrorAnswer(answer.clone()),
  );

const refuseCredentials = (init: RequestInit, client: "public" | "authentifié") => {
  if (init.credentials !== undefined)
    throw new Error(`Les credentials sont gérés exclusivement par le client API ${client}.`);
};
