import { onSessionRefused } from "../api/transport/sendWithSessionRetry";
import { authSessionRefreshEvent, readSessionRefreshEvent } from "../api/transport/sessionRenewal";
import { ApiNetworkError } from "../records/apiErrors";
import type { Session } from "./createSession";
import { createSessionRenewalScheduler } from "./createSessionRenewalScheduler";
import { signOutChannel } from "./endSession";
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
  const followExpiration = () => {
    const { authStatus, utilisateur } = session.get();
    scheduler.setExpiration(authStatus === "authenticated" ? utilisateur.expiration : null);
  };
  const extendSession = (event: Event) => session.extend(readSessionRefreshEvent(event));
  const returnToSession = () => {
    // An expired session may have been opened again in another window.
    if (["authenticated", "expired", "networkError"].includes(session.get().authStatus))
      session.revalidate().catch(reportFailedCheck);
    scheduler.reconcile();
  };
  let nextRefusalCheckAt = 0;
  const checkAfterRefusal = () => {
    if (session.get().authStatus !== "authenticated" || Date.now() < nextRefusalCheckAt) return;
    nextRefusalCheckAt = Date.now() + refusalCheckPauseMs;
    session
      .reloadSession()
      .then((utilisateur) => {
        // Found ended, it may be opened again at once, and end again.
        if (!utilisateur) nextRefusalCheckAt = 0;
      })
      .catch(reportFailedCheck);
  };

  const stopChecking = onSessionRefused(checkAfterRefusal);
  const stopFollowing = session.subscribe(followExpiration);
  const stopReturning = onPageReturn(returnToSession);
  const signOuts = new BroadcastChannel(signOutChannel);
  signOuts.onmessage = session.forget;
  window.addEventListener(authSessionRefreshEvent, extendSession);
  followExpiration();
  session.revalidate().catch(reportFailedCheck);

  return () => {
    stopChecking();
    stopFollowing();
    stopReturning();
    signOuts.close();
    window.removeEventListener(authSessionRefreshEvent, extendSession);
    scheduler.setExpiration(null);
  };
};
