import { type PropsWithChildren, useEffect, useEffectEvent } from "react";
import { useWorkspacePathname, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth, useKeptPage } from "@/core/session/contextAuthentification";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { ErrorPage } from "../status/ErrorPage";

const unreachable = new Error("La session ne peut pas être vérifiée pour le moment.");

/** Shows a page to the signed-in person, and keeps it if their session expires. Others sign in first and come back. */
export const AccountSessionGuard = ({ children }: PropsWithChildren) => {
  const { authStatus, retry } = useAuth();
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  useKeptPage(authStatus === "authenticated");

  const goToSignIn = useEffectEvent(() => {
    const target = pathname + window.location.search;
    router.replace(`/connexion?redirect=${encodeURIComponent(target)}`);
  });
  useEffect(() => {
    if (authStatus === "anonymous") goToSignIn();
  }, [authStatus]);

  if (authStatus === "authenticated") return children;
  if (authStatus === "networkError") {
    // A retry that fails leaves the same page.
    const tryAgain = () => retry().catch(() => {});
    return <ErrorPage error={unreachable} title="Vérification de session impossible" onRetry={tryAgain} />;
  }
  return <AppBootstrapLoader label="Vérification de la session" />;
};
