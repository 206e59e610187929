import type { FastifyReply, FastifyRequest } from "fastify";
import type { ApiErrorBody } from "@/core/records/apiEnvelopes";
import { InputError } from "@/core/records/apiErrors";
import { Refusal } from "../refusal";
import { sendNoticePage } from "./publicPage";

/** How a route writes its data and its errors. */
export type AnswerFormat = {
  data: (data: unknown) => unknown;
  error: (refusal: Refusal, requestId: string) => unknown;
};

export const envelope: AnswerFormat = {
  data: (data) => ({ ok: true, data: data ?? null }),
  error: ({ code, message, extras: { details = null, fieldErrors = {} } }, requestId) => ({
    error: { code, message, details, fieldErrors, requestId } satisfies ApiErrorBody,
  }),
};

export const bare: AnswerFormat = {
  // The client needs a JSON body in every answer.
  data: (data) => data ?? { success: true, data: null },
  // The transport reads these two itself, to renew the session and to show the maintenance screen.
  error: (refusal, requestId) =>
    refusal.status === 401 || refusal.code === "moduleMaintenance"
      ? envelope.error(refusal, requestId)
      : { error: refusal.message },
};

/** Bare data, where null is an answer of its own, and errors in the envelope. */
export const bareData: AnswerFormat = {
  data: (data) => (data === undefined ? { success: true } : data),
  error: envelope.error,
};

export const sendJson = (reply: FastifyReply, body: unknown) =>
  reply.type("application/json; charset=utf-8").send(JSON.stringify(body));

/** The one place where an exception becomes an answer. */
export const errorHandler =
  (format: AnswerFormat) => (error: unknown, request: FastifyRequest, reply: FastifyReply) => {
    const refusal = toRefusal(error);
    const hasLeft = Object(error).name === "AbortError";
    if (refusal.status === 500 && !hasLeft) console.error(`${request.method} ${request.routeOptions.url}`, error);
    reply.status(refusal.status);
    // Asked for by a browser itself, not by a script: a visitor who posted a form would read the JSON.
    if (request.headers.accept?.includes("text/html"))
      return sendNoticePage(reply, "Votre demande n’a pas abouti", refusal.message);
    return sendJson(reply, format.error(refusal, request.id));
  };

export const toRefusal = (error: unknown) => {
  if (error instanceof Refusal) return error;
  if (error instanceof InputError)
    return new Refusal(400, "invalidPayload", error.message, { fieldErrors: error.fieldErrors });
  const status = error instanceof Error && "statusCode" in error ? Number(error.statusCode) : 500;
  if (status === 413) return new Refusal(413, "invalidPayload", "La requête est trop volumineuse.");
  return status >= 400 && status < 500
    ? new Refusal(status, "invalidPayload", "La requête n’a pas pu être lue.")
    : new Refusal(500, "internalError", "La plateforme a rencontré une erreur.");
};
