import type { FastifyRequest } from "fastify";
import { localBuildSettings } from "../../scripts/localSettings";

const canonicalOrigin = localBuildSettings.NEXT_PUBLIC_DOMAIN;

export const platformDomain = new URL(canonicalOrigin).host;

/** A workspace's own host, as the application names the one that it stands on. */
export const espaceOrigin = (sousDomaine: string) => `https://${sousDomaine}.${platformDomain}`;

/** A page's URL for an e-mail, on the request's origin so that the link opens on this machine. */
export const pageUrl = (request: FastifyRequest, path: string) =>
  new URL(path, request.headers.origin ?? canonicalOrigin).href;
