/*
 * Signs the person out, then replaces the page with the sign-in page. A failure goes to a toast
 * and leaves them where they are.
 */
import { LogOut } from "lucide-react";
import { useState } from "react";
import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useRouter } from "@/core/navigation/routerHooks";
import { useAuth } from "@/core/session/contextAuthentification";
import { Button } from "@/ui/buttons/Button";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";

export const SignOutButton = () => {
  const router = useRouter();
  const { logout } = useAuth();
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState("");
  useToastFeedback({ error });

  const signOut = async () => {
    setBusy(true);
    // Emptied before each try: the same message twice in a row is then a change of state again.
    setError("");
    try {
      await logout();
      replaceApplicationRoute(router, "/connexion");
    } catch (failure) {
      setError(getErrorMessage(failure, "La déconnexion n’a pas abouti. Réessayez dans quelques instants."));
    }
    // Reached after a failure too, since the catch doesn't throw again.
    setBusy(false);
  };
  return (
    <Button look="quiet" icon={LogOut} busy={busy} onClick={signOut}>
      Se déconnecter
    </Button>
  );
};
