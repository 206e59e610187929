import { useState } from "react";
import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";

type Action = "retry" | "leave";

const failureMessages: Record<Action, string> = {
  retry: "Le chargement a échoué. Vérifiez votre connexion puis réessayez.",
  leave: "La déconnexion n’a pas abouti. Réessayez dans quelques instants.",
};

/** The two ways out of a session or a workspace that can't be loaded: load it again, or sign out. */
export const useContextRecovery = () => {
  const router = useWorkspaceRouter();
  const auth = useAuth();
  const espaceActive = useEspaceActive();
  const [running, setRunning] = useState<Action | null>(null);
  const [message, setMessage] = useState<string | null>(null);

  const run = async (action: Action, work: () => Promise<unknown>) => {
    setRunning(action);
    setMessage(null);
    try {
      await work();
    } catch {
      setMessage(failureMessages[action]);
    }
    setRunning(null);
  };

  return {
    running,
    message,
    retry: () => run("retry", auth.authStatus === "networkError" ? auth.retry : espaceActive.retry),
    leave: () =>
      run("leave", async () => {
        const isSignedOut = await auth.logout();
        // On the host of a workspace that isn't theirs, a person who signs in again would only be back here.
        if (isSignedOut) replaceApplicationRoute(router, new URL("/connexion", canonicalOrigin()).href);
      }),
  };
};
export type ContextRecovery = ReturnType<typeof useContextRecovery>;
