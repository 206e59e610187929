import type { IncomingHttpHeaders } from "node:http";
import type { FastifyReply, FastifyRequest } from "fastify";
import { Refusal } from "../refusal";

const loopbackHost = /^(127\.0\.0\.1|localhost)(:\d+)?$/;
const allowedHeader =
  /^(authorization|content-type|x-espace-id|x-request-id|x-ocr-job-id|x-tasmio-import-id|x-payment-tracking-token|x-brevantil-.+)$/;

const isLocalOrigin = (origin: string) => loopbackHost.test(origin.replace(/^https?:\/\//, ""));

/** Whether a page of this machine sends the request, or none. */
export const isLocalCaller = ({ host = "", origin }: IncomingHttpHeaders) =>
  // A site that points its own name at 127.0.0.1 (DNS rebinding) sends no origin, but its name as the host.
  loopbackHost.test(host) && (!origin || isLocalOrigin(origin));

/** Lets the pages of this machine call the platform, and no other site that is open in the same browser. */
export const allowLocalPages = async (request: FastifyRequest, reply: FastifyReply) => {
  const { origin, "access-control-request-headers": requested = "" } = request.headers;
  if (!isLocalCaller(request.headers))
    throw new Refusal(403, "forbidden", "Cette page ne peut pas appeler la plateforme.");
  // An image element sends no origin, only a referrer; its cached answer must not fail a later fetch of the picture.
  const page = origin ?? request.headers.referer?.match(/^https?:\/\/[^/]+/)?.[0];
  reply.headers({ "access-control-allow-credentials": "true", vary: "origin" });
  if (!page || !isLocalOrigin(page)) return;
  reply.headers({
    "access-control-allow-origin": page,
    "access-control-expose-headers": "x-brevantil-session, content-disposition",
  });
  if (request.method !== "OPTIONS") return;
  const headers = requested.split(",").map((name) => name.trim().toLowerCase());
  return reply
    .status(204)
    .headers({
      "access-control-allow-headers": headers.filter((name) => allowedHeader.test(name)).join(", "),
      "access-control-allow-methods": "GET, POST, PUT, PATCH, DELETE",
      "access-control-max-age": "600",
    })
    .send();
};
