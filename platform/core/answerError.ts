/*
 * Turns whatever was thrown into an HTTP answer with a code, a message and the request's id. The
 * error first becomes a `Refusal`, whose status and texts then fill the body.
 */
import type { FastifyReply, FastifyRequest } from "fastify";
import { type ApiErrorBody, ApiProtocolError } from "@/core/records/apiErrors";
import { InputError } from "@/core/records/inputSchema";
import { Refusal } from "./refusal";

/** Tells what went wrong in the one shape that the application reads. */
export const answerError = (error: unknown, request: FastifyRequest, reply: FastifyReply) => {
  const refusal = toRefusal(error);
  // Logs the original error, because the refusal made from an unexpected one carries only a
  // general message.
  if (refusal.status >= 500) console.error(`${request.method} ${request.url}`, error);
  const body: ApiErrorBody = {
    code: refusal.code,
    message: refusal.message,
    details: refusal.extras.details ?? null,
    fieldErrors: refusal.extras.fieldErrors ?? {},
    requestId: request.id,
  };
  return reply.status(refusal.status).send({ error: body });
};

const toRefusal = (error: unknown) => {
  if (error instanceof Refusal) return error;
  // The platform reads what it receives with the application's own readers.
  if (error instanceof InputError)
    return new Refusal(400, "invalidPayload", error.message, { fieldErrors: error.fieldErrors });
  if (error instanceof ApiProtocolError)
    return new Refusal(400, "invalidPayload", "La requête contient une valeur absente ou invalide.");
  // Keeps a status from 400 to 499 that the error brings, such as 413. Anything else ends as 500,
  // including a status that isn't a number: NaN fails both comparisons.
  const status = error instanceof Error && "statusCode" in error ? Number(error.statusCode) : 500;
  return status >= 400 && status < 500
    ? new Refusal(status, "invalidPayload", "La requête n’a pas pu être lue.")
    : new Refusal(500, "internalError", "La plateforme a rencontré une erreur.");
};
