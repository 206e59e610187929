import type { FastifyRequest } from "fastify";
import { localBuildSettings } from "../../scripts/localSettings";

const canonicalOrigin = localBuildSettings.NEXT_PUBLIC_DOMAIN;

export const platformDomain = new URL(canonicalOrigin).host;

/** The address of a page, for an e-mail: on the page server that asked, so that the link opens on this machine. */
export const pageUrl = (request: FastifyRequest, path: string) =>
  new URL(path, request.headers.origin ?? canonicalOrigin).href;
