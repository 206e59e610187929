import { createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState } from "react";
import { createSession, type Session } from "./createSession";
import { useStore } from "./createStore";
import { followSession } from "./followSession";

export type AuthContextValue = ReturnType<Session["get"]> &
  Pick<Session, "reloadSession" | "refreshSession" | "logout" | "retry">;

export const AuthContext = createContext<AuthContextValue | null>(null);

/** Who is signed in, for everything below. */
export const AuthProvider = ({ children }: PropsWithChildren) => {
  const [session] = useState(createSession);
  useEffect(() => followSession(session), [session]);

  const state = useStore(session);
  const value = useMemo(() => {
    const { reloadSession, refreshSession, logout, retry } = session;
    return { ...state, reloadSession, refreshSession, logout, retry };
  }, [session, state]);
  return <AuthContext value={value}>{children}</AuthContext>;
};

export const useAuth = () => {
  const value = useContext(AuthContext);
  if (!value) throw new Error("useAuth doit être utilisé dans AuthProvider.");
  return value;
};
