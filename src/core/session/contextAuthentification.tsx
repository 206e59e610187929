import { createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState } from "react";
import { type AuthState, createSession, type Session } from "./createSession";
import { useStore } from "./createStore";
import { followSession } from "./followSession";

export type AuthContextValue = AuthState & Pick<Session, "reloadSession" | "refreshSession" | "logout" | "retry">;

export const AuthContext = createContext<AuthContextValue | null>(null);

type SessionExpiry = Pick<Session, "keepPage"> & { isExpired: boolean };

const SessionExpiryContext = createContext<SessionExpiry>({ isExpired: false, keepPage: () => () => {} });

/** Who is signed in, for everything below. A page that waits behind the sign-in sees its user as if still signed in. */
export const AuthProvider = ({ children }: PropsWithChildren) => {
  const [session] = useState(createSession);
  useEffect(() => followSession(session), [session]);

  const state = useStore(session);
  const isExpired = state.authStatus === "expired";
  const value = useMemo((): AuthContextValue => {
    const { reloadSession, refreshSession, logout, retry } = session;
    const seen: AuthState = state.authStatus === "expired" ? { ...state, authStatus: "authenticated" } : state;
    return { ...seen, reloadSession, refreshSession, logout, retry };
  }, [session, state]);
  const expiry = useMemo(() => ({ isExpired, keepPage: session.keepPage }), [isExpired, session]);
  return (
    <SessionExpiryContext value={expiry}>
      <AuthContext value={value}>{children}</AuthContext>
    </SessionExpiryContext>
  );
};

export const useAuth = () => {
  const value = useContext(AuthContext);
  if (!value) throw new Error("useAuth doit être utilisé dans AuthProvider.");
  return value;
};

/** Whether the session has ended by itself, and the page waits until its user has signed in again. */
export const useIsSessionExpired = () => useContext(SessionExpiryContext).isExpired;

/** Keeps the page that calls it, with all that was typed there, should the session expire while `isPrivate`. */
export const useKeptPage = (isPrivate: boolean) => {
  const { keepPage } = useContext(SessionExpiryContext);
  useEffect(() => (isPrivate ? keepPage() : undefined), [isPrivate, keepPage]);
};
