import { promisify } from "node:util";
import { gzip } from "node:zlib";
import type { FastifyReply, FastifyRequest } from "fastify";

const compress = promisify(gzip);

/** Below this, the answer fits in one or two packets anyway. */
const smallestLength = 2000;

/** Sends the texts that are worth it compressed: a long list leaves some twenty times smaller. */
export const compressAnswer = async ({ headers }: FastifyRequest, reply: FastifyReply, body: unknown) => {
  const isWorthIt = typeof body === "string" && body.length >= smallestLength;
  if (!isWorthIt || !headers["accept-encoding"]?.includes("gzip")) return body;
  reply.headers({ "content-encoding": "gzip", vary: "origin, accept-encoding" }).removeHeader("content-length");
  return compress(body);
};
