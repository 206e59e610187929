import { useEffect, useState } from "react";
import { useAuth } from "@/core/session/contextAuthentification";

/**
 * The session, on the pages to which the creation of an account leads. They ask who is signed in, and nobody before
 * them: the page that the person is leaving would send a signed-in person elsewhere.
 */
export const useNewSession = () => {
  const session = useAuth();
  const { authStatus, retry } = session;
  const [isAsked, setAsked] = useState(false);

  useEffect(() => {
    retry()
      .catch((error: unknown) => console.error("[registration] La nouvelle session n’a pas pu être relue.", error))
      .finally(() => setAsked(true));
  }, [retry]);
  return authStatus === "anonymous" && !isAsked ? { ...session, authStatus: "checking" as const } : session;
};
