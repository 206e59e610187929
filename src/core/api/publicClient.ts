import { requestJson, requestPublicJson } from "./apiClient";
import type { ApiRequestInit } from "./requestInits";

const sessionCreationPaths = [
  "/auth/login",
  "/auth/login/2fa",
  "/auth/register",
  "/auth/google",
  "/auth/google/link",
  "/auth/google/register",
  "/auth/facebook",
  "/auth/facebook/link",
  "/auth/facebook/register",
];
const invitationRegistration = /^\/invitations\/[^/]+\/register-and-accept$/;

const createsSession = (path: string) => sessionCreationPaths.includes(path) || invitationRegistration.test(path);

/** Requests that need no workspace and may run before anybody has signed in. */
export const publicClient = Object.freeze({
  request: async (path: string, init: ApiRequestInit) => {
    if (createsSession(path)) throw new Error("Cette route doit utiliser requestSessionCreation.");
    return requestJson(path, "include", init);
  },

  requestSessionCreation: async (path: string, init: ApiRequestInit) => {
    if (init.method !== "POST") throw new Error("Une création de session publique doit utiliser la méthode POST.");
    if (!createsSession(path)) throw new Error("La route demandée ne crée pas de session publique.");
    return requestJson(path, "include", init);
  },

  requestPaymentTracking: async (reference: string, trackingToken: string) => {
    // "." and ".." survive the encoding and would lead to another route.
    if (["", ".", ".."].includes(reference.trim())) throw new Error("La référence de suivi PAPI est obligatoire.");
    if (!/^[A-Za-z0-9_-]{43}$/.test(trackingToken)) throw new Error("Le jeton de suivi PAPI est invalide.");
    return requestPublicJson(`/paiements/papi/suivi/${encodeURIComponent(reference)}`, {
      method: "GET",
      cache: "no-store",
      headers: { "x-payment-tracking-token": trackingToken },
    });
  },
});
