import { ApiNetworkError, ApiProtocolError } from "@/core/records/apiErrors";
import { bridgeFetch } from "@/core/shell/bridgeFetch";
import { noteModuleAnswer, noteModuleUnreachable } from "../moduleAvailability";
import { dropPrefetchedAnswers, takePrefetchedAnswer } from "../prefetchedRequests";
import { type ApiRequestInit, isWrite } from "../requestInits";
import { requireEspaceId } from "../requireEspaceId";
import { receiveBody, throwAborts } from "./apiAnswer";
import { apiUrl } from "./apiUrl";

/** The caller's headers, and the workspace's, which no caller may set. */
export const apiHeaders = (callerHeaders: HeadersInit | undefined, espaceId: number | null) => {
  const headers = new Headers(callerHeaders);
  if (headers.has("x-espace-id")) throw new Error("x-espace-id est géré exclusivement par le client espace.");
  if (espaceId !== null) headers.set("x-espace-id", String(requireEspaceId(espaceId)));
  return headers;
};

/** A request made while the device is offline never leaves it. */
export const isOnline = () => globalThis.navigator?.onLine !== false;

/** Sends one request. A whole answer comes back whatever its status; what never arrived is an `ApiNetworkError`. */
export const sendApiRequest = async (
  path: string,
  credentials: RequestCredentials,
  espaceId: number | null,
  { keepsPageShown, keepsPrefetched, ...init }: ApiRequestInit,
) => {
  const url = apiUrl(path);
  const headers = apiHeaders(init.headers, espaceId);
  const mayBeSaved = isWrite(init) && isOnline();
  const send = () => bridgeFetch(url, { ...init, credentials, headers });
  const sendOrReuse = async () => {
    if (isWrite(init)) return keepsPrefetched ? send() : send().finally(dropPrefetchedAnswers);
    const prefetched = credentials === "include" ? takePrefetchedAnswer(path, espaceId, init.signal) : null;
    return (prefetched && (await prefetched)) ?? send();
  };
  const answer = await sendOrReuse().catch((error: unknown) => {
    throwAborts(error, init.signal);
    // A write may lose its answer while the module works, and says so itself. The next read finds a real outage.
    if (!keepsPageShown && !isWrite(init)) noteModuleUnreachable(path);
    if (error instanceof Error) throw new ApiNetworkError(error, mayBeSaved);
    throw new ApiProtocolError("Le navigateur a produit une erreur réseau invalide.", 0);
  });
  if (answer.ok || !keepsPageShown) await noteModuleAnswer(path, answer.status, () => answer.clone().json());
  return receiveBody(answer, init);
};
