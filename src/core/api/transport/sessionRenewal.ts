import { bridgeFetch } from "@/core/shell/bridgeFetch";
import { isPlainObject } from "@/core/values/isPlainObject";
import { errorIn, receiveBody } from "./apiAnswer";
import { apiUrl } from "./apiUrl";
import { withTimeLimit } from "./withTimeLimit";

/** The session as a renewal gives it. */
export type RenewedSession = {
  sessionId: string;
  utilisateurId: number;
  email: string;
  accountType: string;
  statut: string;
  systemRoles: unknown[];
  photo: string | null;
  expiration: string;
};

/** Sent on the window after every renewal, with the new expiration. */
export const authSessionRefreshEvent = "brevantil:auth-session-refresh";

let renewal: Promise<RenewedSession | null> | null = null;

/** Renews the session; concurrent callers share one request. Null when the session is over. */
export const renewSession = () => {
  // Not timed as a write: the requests that wait for it were refused, so nothing of theirs "may have been saved".
  renewal ??= withTimeLimit({}, postSessionRefresh).finally(() => {
    renewal = null;
  });
  return renewal;
};

/** The new expiration that a renewal announced. */
export const readSessionRefreshEvent = (event: Event) => {
  const detail: unknown = event instanceof CustomEvent ? event.detail : null;
  if (!isPlainObject(detail) || typeof detail.expiration !== "string")
    throw new Error("L’événement de renouvellement de session est invalide.");
  if (!isDate(detail.expiration)) throw new Error("L’expiration de session à synchroniser est invalide.");
  return detail.expiration;
};

const postSessionRefresh = async (timed: RequestInit) => {
  const init: RequestInit = { ...timed, method: "POST", credentials: "include", cache: "no-store" };
  const answer = await receiveBody(await bridgeFetch(apiUrl("/auth/refresh"), init), timed);
  const body: unknown = await answer.json().catch((cause: unknown) => {
    throw new Error("Le renouvellement de session a reçu un JSON invalide.", { cause });
  });
  if (answer.ok) {
    const session = readRenewedSession(body);
    const detail = { expiration: session.expiration };
    window.dispatchEvent(new CustomEvent(authSessionRefreshEvent, { detail }));
    return session;
  }
  const { code, message } = errorIn(body);
  if (answer.status === 401 && code === "sessionExpired") return null;
  throw new Error(isText(message) && message ? message : `Le renouvellement de session a échoué (${answer.status}).`);
};

const readRenewedSession = (body: unknown) => {
  if (!isPlainObject(body) || body.ok !== true || !isPlainObject(body.data))
    throw new Error("Le renouvellement de session ne respecte pas le contrat API.");
  const { session } = body.data;
  if (!isRenewedSession(session)) throw new Error("Le renouvellement de session contient une session invalide.");
  return session;
};

const isText = (value: unknown): value is string => typeof value === "string";
const isDate = (text: string) => !Number.isNaN(Date.parse(text));

const isRenewedSession = (value: unknown): value is RenewedSession =>
  isPlainObject(value) &&
  [value.sessionId, value.email, value.accountType, value.statut].every(isText) &&
  typeof value.utilisateurId === "number" &&
  Array.isArray(value.systemRoles) &&
  (value.photo === null || isText(value.photo)) &&
  isText(value.expiration) &&
  isDate(value.expiration);
