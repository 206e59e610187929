import { read } from "../api/requestInits";
import { renewSession } from "../api/transport/sessionRenewal";
import { utilisateurClient } from "../api/utilisateurClient";
import { mayLoseWork } from "../navigation/leaving/leavePages";
import { parseSessionUser, type SessionUser } from "../records/account";
import { createStore } from "./createStore";
import { endSession } from "./endSession";
import { httpErrorStatus } from "./httpErrorStatus";
import { isAuthenticationError } from "./isAuthenticationError";
import { forgetDocuments, saveDocuments } from "./openDocuments";
import { toError } from "./toError";

type LastCheck = {
  /** The HTTP status of the last check that failed with one. */
  errorStatus: number | null;
};
/** The session as the pages see it. */
export type AuthState = LastCheck &
  (
    | { authStatus: "authenticated"; utilisateur: SessionUser }
    | { authStatus: "checking" | "anonymous" | "networkError"; utilisateur: null }
  );
export type AuthStatus = AuthState["authStatus"];

/** Expired: the session ended by itself, and the page waits until its user has signed in again. */
type SessionState = AuthState | (LastCheck & { authStatus: "expired"; utilisateur: SessionUser });
export type Session = ReturnType<typeof createSession>;

const revalidationInterval = 60_000;

const fetchSessionUser = async () => {
  try {
    return parseSessionUser(await utilisateurClient.request("/auth/me", read));
  } catch (error) {
    if (isAuthenticationError(error)) return null;
    throw toError(error, "La revalidation de session a reçu une erreur invalide.");
  }
};

/** Who is signed in, as far as the platform has said. */
export const createSession = () => {
  const { get, set, subscribe } = createStore<SessionState>({
    authStatus: "checking",
    utilisateur: null,
    errorStatus: null,
  });
  let runningCheck: Promise<SessionUser | null> | null = null;
  let lastCheckAt = 0;
  /** How many pages are mounted that only a signed-in person may see. */
  let privatePages = 0;

  /** Discards the check in flight, and lets the next one run at once. */
  const forgetChecks = () => {
    runningCheck = null;
    lastCheckAt = 0;
  };

  const becomeAnonymous = () => {
    forgetChecks();
    set({ authStatus: "anonymous", utilisateur: null, errorStatus: null });
  };

  /** By hand, here or in another window: nothing of what the person wrote stays on the device. */
  const signOut = () => {
    const { utilisateur } = get();
    if (utilisateur) forgetDocuments(utilisateur.utilisateurId);
    becomeAnonymous();
  };

  const expire = () => {
    const { utilisateur } = get();
    if (!utilisateur || privatePages === 0) return becomeAnonymous();
    forgetChecks();
    set({ authStatus: "expired", utilisateur, errorStatus: null });
  };

  /** Without an answer, whoever was signed in stays so. */
  const noteFailure = (error: unknown) => {
    const state = get();
    const errorStatus = httpErrorStatus(error);
    set(state.utilisateur ? { ...state, errorStatus } : { ...state, authStatus: "networkError", errorStatus });
  };

  const check = () => {
    if (runningCheck) return runningCheck;
    lastCheckAt = Date.now();
    const ownCheck: Promise<SessionUser | null> = fetchSessionUser().then(
      (utilisateur) => {
        if (runningCheck !== ownCheck) return utilisateur;
        runningCheck = null;
        if (utilisateur) set({ authStatus: "authenticated", utilisateur, errorStatus: null });
        else expire();
        return utilisateur;
      },
      (error: unknown) => {
        if (runningCheck === ownCheck) {
          runningCheck = null;
          noteFailure(error);
        }
        throw error;
      },
    );
    runningCheck = ownCheck;
    return ownCheck;
  };

  const reloadSession = async () => {
    const wasRunning = runningCheck !== null;
    // A check that began before the person signed in has found nobody.
    return (await check()) ?? (wasRunning ? check() : null);
  };

  const untilPageReturns = () =>
    new Promise<void>((resolve) => {
      const stop = subscribe(() => {
        if (get().authStatus === "expired") return;
        stop();
        resolve();
      });
    });

  return {
    get,
    subscribe,

    /** Keeps the mounted page if the session expires, until the returned function is called. */
    keepPage: () => {
      privatePages += 1;
      return () => {
        privatePages -= 1;
        // Deferred: the page that replaces this one may be private too, and mounts right after.
        queueMicrotask(() => {
          if (privatePages === 0 && get().authStatus === "expired") becomeAnonymous();
        });
      };
    },

    /** Checks the session again, at most once a minute. */
    revalidate: async () => {
      if (Date.now() - lastCheckAt >= revalidationInterval) await check();
    },

    reloadSession,

    /** The same for a page and its connections: behind the sign-in they wait for it, and send nothing. */
    retry: async () => {
      if (get().authStatus !== "expired") return reloadSession();
      await untilPageReturns();
      return get().utilisateur ?? reloadSession();
    },

    refreshSession: async () => {
      if (!(await renewSession())) {
        expire();
        return null;
      }
      forgetChecks();
      return check();
    },

    /** Resolves to false when the person stays, since a document holds text that can’t be saved. */
    logout: async () => {
      const { utilisateur } = get();
      if (
        utilisateur &&
        !(await saveDocuments(utilisateur.utilisateurId)) &&
        !(await mayLoseWork(["sur une autre page"]))
      )
        return false;
      forgetChecks();
      try {
        await endSession();
      } catch (thrown) {
        const error = toError(thrown, "La déconnexion a reçu une erreur invalide.");
        noteFailure(error);
        throw error;
      }
      signOut();
      return true;
    },

    /** Somebody signed out in another window. */
    forget: signOut,

    /** Somebody renewed the session: it now lasts until `expiration`. */
    extend: (expiration: string) => {
      const state = get();
      if (state.authStatus !== "authenticated") return;
      lastCheckAt = Date.now();
      set({ ...state, utilisateur: { ...state.utilisateur, expiration } });
    },
  };
};
