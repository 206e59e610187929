import * as v from "valibot";
import { type ApiErrorBody, errorEnvelope, successEnvelope } from "@/core/records/apiEnvelopes";
import { ApiHttpError, ApiNetworkError, ApiProtocolError } from "@/core/records/apiErrors";
import { isPlainObject } from "@/core/values/isPlainObject";

/** Rethrows an abort as it is, with the signal’s reason: it isn’t a network failure. */
export const throwAborts = (error: unknown, signal?: AbortSignal | null) => {
  signal?.throwIfAborted();
  if (error instanceof DOMException && error.name === "AbortError") throw error;
};

const isJsonType = (contentType: string | null) => contentType?.toLowerCase().includes("application/json") === true;

/** A gateway that answers with a page of its own has lost the platform’s answer: a write may be saved. */
export const refuseGatewayPage = (status: number, contentType: string | null, mayBeSaved = false) => {
  if (status >= 500 && !isJsonType(contentType))
    throw new ApiNetworkError(new Error(`Une passerelle a répondu ${status} à la place de l’API.`), mayBeSaved);
};

/** What the platform answered: the data of a success, or the error that it describes. */
export const readApiData = async (answer: Response, signal?: AbortSignal | null): Promise<unknown> => {
  const body = await readJson(answer, signal);
  if (!answer.ok) throw new ApiHttpError(answer.status, readErrorEnvelope(body, answer.status));
  return readOrProtocolError("La réponse API de succès ne respecte pas le contrat.", answer.status, () =>
    v.parse(successEnvelope, body),
  ).data;
};

export const readErrorAnswer = async (answer: Response, signal?: AbortSignal | null) =>
  readErrorEnvelope(await readJson(answer, signal), answer.status);

export const readErrorEnvelope = (body: unknown, status: number): ApiErrorBody =>
  readOrProtocolError("La réponse API d’erreur ne respecte pas le contrat.", status, () => v.parse(errorEnvelope, body))
    .error;

/** The `error` object of an unchecked body, or an empty object. */
export const errorIn = (body: unknown): Record<string, unknown> =>
  isPlainObject(body) && isPlainObject(body.error) ? body.error : {};

const readJson = async (answer: Response, signal?: AbortSignal | null): Promise<unknown> => {
  const contentType = answer.headers.get("content-type");
  refuseGatewayPage(answer.status, contentType);
  if (!isJsonType(contentType))
    throw new ApiProtocolError("La réponse API doit utiliser application/json.", answer.status);
  try {
    return await answer.json();
  } catch (error) {
    throwAborts(error, signal);
    throw new ApiProtocolError("La réponse API contient un JSON invalide.", answer.status);
  }
};

const readOrProtocolError = <Value>(message: string, status: number, read: () => Value) => {
  try {
    return read();
  } catch {
    throw new ApiProtocolError(message, status);
  }
};
