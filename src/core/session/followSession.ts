import { onSessionRefused } from "../api/transport/sendWithSessionRetry";
import { authSessionRefreshEvent, readSessionRefreshEvent } from "../api/transport/sessionRenewal";
import { ApiNetworkError } from "../records/apiErrors";
import type { Session } from "./createSession";
import { createSessionRenewalScheduler } from "./createSessionRenewalScheduler";
import { onPageReturn } from "./onPageReturn";

/** A check that finds the session alive reloads the workspace: a route that always answers 401 must not make a loop. */
const refusalCheckPauseMs = 5000;

const reportFailedCheck = (error: unknown) => {
  if (error instanceof ApiNetworkError)
    console.warn("[auth] API indisponible pendant l’initialisation de la session.", error.cause);
  else console.error("[auth] La session n’a pas pu être initialisée.", error);
};

const reportFailedRenewal = (error: unknown) =>
  console.warn("[auth] Le renouvellement préventif de session est temporairement indisponible.", error);

/** Checks the session at the start, at each return to the page and after a refused request; renews it before it expires. */
export const followSession = (session: Session) => {
  const scheduler = createSessionRenewalScheduler({ renew: session.refreshSession, onError: reportFailedRenewal });
  const followExpiration = () => scheduler.setExpiration(session.get().utilisateur?.expiration ?? null);
  const extendSession = (event: Event) => session.extend(readSessionRefreshEvent(event));
  const returnToSession = () => {
    const { authStatus } = session.get();
    if (authStatus === "authenticated" || authStatus === "networkError") session.revalidate().catch(reportFailedCheck);
    scheduler.reconcile();
  };
  let nextRefusalCheckAt = 0;
  const checkAfterRefusal = () => {
    if (!session.get().utilisateur || Date.now() < nextRefusalCheckAt) return;
    nextRefusalCheckAt = Date.now() + refusalCheckPauseMs;
    session.reloadSession().catch(reportFailedCheck);
  };

  const stopChecking = onSessionRefused(checkAfterRefusal);
  const stopFollowing = session.subscribe(followExpiration);
  const stopReturning = onPageReturn(returnToSession);
  window.addEventListener(authSessionRefreshEvent, extendSession);
  followExpiration();
  session.revalidate().catch(reportFailedCheck);

  return () => {
    stopChecking();
    stopFollowing();
    stopReturning();
    window.removeEventListener(authSessionRefreshEvent, extendSession);
    scheduler.setExpiration(null);
  };
};
