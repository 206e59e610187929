import { read } from "../api/requestInits";
import { renewSession } from "../api/transport/sessionRenewal";
import { utilisateurClient } from "../api/utilisateurClient";
import { parseSessionUser, type SessionUser } from "../records/account";
import { createStore } from "./createStore";
import { endSession } from "./endSession";
import { httpErrorStatus } from "./httpErrorStatus";
import { isAuthenticationError } from "./isAuthenticationError";
import { toError } from "./toError";

type AuthState = {
  /** The HTTP status of the last check that failed with one. */
  errorStatus: number | null;
} & (
  | { authStatus: "authenticated"; utilisateur: SessionUser }
  | { authStatus: "checking" | "anonymous" | "networkError"; utilisateur: null }
);
export type AuthStatus = AuthState["authStatus"];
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
  const { get, set, subscribe } = createStore<AuthState>({
    authStatus: "checking",
    utilisateur: null,
    errorStatus: null,
  });
  let runningCheck: Promise<SessionUser | null> | null = null;
  let lastCheckAt = 0;

  /** Discards the check in flight, and lets the next one run at once. */
  const forgetChecks = () => {
    runningCheck = null;
    lastCheckAt = 0;
  };

  const becomeAnonymous = () => {
    forgetChecks();
    set({ authStatus: "anonymous", utilisateur: null, errorStatus: null });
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
        else becomeAnonymous();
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

  return {
    get,
    subscribe,

    /** Checks the session again, at most once a minute. */
    revalidate: async () => {
      if (Date.now() - lastCheckAt >= revalidationInterval) await check();
    },

    reloadSession,
    retry: reloadSession,

    refreshSession: async () => {
      if (!(await renewSession())) {
        becomeAnonymous();
        return null;
      }
      forgetChecks();
      return check();
    },

    logout: async () => {
      forgetChecks();
      try {
        await endSession();
      } catch (thrown) {
        const error = toError(thrown, "La déconnexion a reçu une erreur invalide.");
        noteFailure(error);
        throw error;
      }
      becomeAnonymous();
    },

    /** Somebody renewed the session: it now lasts until `expiration`. */
    extend: (expiration: string) => {
      const state = get();
      if (!state.utilisateur) return;
      lastCheckAt = Date.now();
      set({ ...state, utilisateur: { ...state.utilisateur, expiration } });
    },
  };
};
