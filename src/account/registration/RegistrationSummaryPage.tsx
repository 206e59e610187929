/*
 * Ends a registration by waiting for the new session and then showing the summary with a way on. A
 * user in the session wins over any status; failing that, a network error offers another reading
 * of the session, an anonymous one leads to sign-in, and whatever remains counts as still loading.
 */
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AccountNotice } from "../signIn/AccountNotice";
import { RetrySessionButton } from "../signIn/RetrySessionButton";
import { useNewSession } from "../signIn/useNewSession";
import { signInPath } from "./registrationPaths";
import { requireRedirect } from "./requireRedirect";
import { RegistrationSummary } from "./steps/RegistrationSummary";

/** Where every registration ends: the session is there, this is what was created, and here is the way on. */
const RegistrationSummaryPage = () => {
  const router = useWorkspaceRouter();
  // Without a redirect in the address the person goes on to the dashboard.
  const destination = requireRedirect(useWorkspaceSearchParams()) ?? "/comptes/dashboard";
  const { authStatus, utilisateur } = useNewSession();

  // Replacing the address keeps the summary out of the history, so Back does not return to it.
  if (utilisateur)
    return <RegistrationSummary email={utilisateur.email} onContinue={() => router.replace(destination)} />;
  if (authStatus === "networkError")
    return (
      <AccountNotice
        title="Compte créé"
        text="La session ne peut pas être relue à cause d’une erreur réseau. Le compte n’est pas recréé lorsque vous réessayez."
      >
        <RetrySessionButton />
      </AccountNotice>
    );
  // The destination travels along to the sign-in page, so that the detour does not lose it.
  if (authStatus === "anonymous")
    return (
      <AccountNotice
        title="Session absente"
        text="Le compte a été envoyé au serveur, mais aucune session authentifiée n’est disponible. Connectez-vous avec les identifiants créés."
      >
        <Button look="main" onClick={() => router.replace(signInPath(destination))}>
          Se connecter
        </Button>
      </AccountNotice>
    );
  return <LoadingBubble label="Vérification de la nouvelle session" />;
};

export default RegistrationSummaryPage;
