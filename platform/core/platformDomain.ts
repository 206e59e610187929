import type { FastifyRequest } from "fastify";
import { localBuildSettings } from "../../scripts/localSettings";

const canonicalOrigin = localBuildSettings.NEXT_PUBLIC_DOMAIN;

export const platformDomain = new URL(canonicalOrigin).host;

/** A page's URL for an e-mail, on the request's origin so that the link opens on this machine. */
export const pageUrl = (request: FastifyRequest, path: string) =>
  new URL(path, request.headers.origin ?? canonicalOrigin).href;
