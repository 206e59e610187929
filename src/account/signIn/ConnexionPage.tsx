import { useEffect, useState } from "react";
import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useRouter, useSearchParams } from "@/core/navigation/routerHooks";
import type { AccountSession, LoginResult, TwoFactorChallenge } from "@/core/records/account";
import { useAuth } from "@/core/session/contextAuthentification";
import { AppBootstrapLoader } from "@/ui/feedback/AppBootstrapLoader";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { registrationBasePath } from "../registration/registrationPaths";
import { SocialSignIn } from "../social/SocialSignIn";
import { AuthPanels } from "./AuthPanels";
import { readRedirect } from "./readRedirect";
import { resolvePostLoginPath } from "./resolvePostLoginPath";
import { SignInForm } from "./SignInForm";
import { TwoFactorForm } from "./TwoFactorForm";

const socialActionsSlotId = "connexion-social-actions";

const knownNotices = [
  {
    parameter: "registration",
    value: "sessionActivationFailed",
    text: "Votre compte a bien été créé, mais la session automatique n’a pas pu être activée. Reconnectez-vous avec votre méthode habituelle.",
    refusal: "L’état de finalisation de l’inscription est invalide.",
  },
  {
    parameter: "passwordReset",
    value: "success",
    text: "Votre mot de passe a été réinitialisé. Vous pouvez maintenant vous connecter.",
    refusal: "L’état de réinitialisation du mot de passe est invalide.",
  },
];

/** What the pages that lead here have to say. */
const readSignInNotices = (searchParams: URLSearchParams) =>
  knownNotices.flatMap(({ parameter, value, text, refusal }) => {
    const given = searchParams.get(parameter);
    if (given === null) return [];
    if (given !== value) throw new Error(refusal);
    return [text];
  });

const ConnexionPage = () => {
  const router = useRouter();
  const searchParams = useSearchParams();
  const redirect = readRedirect(searchParams);
  const notices = readSignInNotices(searchParams);
  const { authStatus, utilisateur, retry } = useAuth();
  const [credentials, setCredentials] = useState({ email: "", motDePasse: "" });
  const [challenge, setChallenge] = useState<TwoFactorChallenge | null>(null);

  useEffect(() => {
    if (utilisateur) replaceApplicationRoute(router, resolvePostLoginPath(utilisateur, redirect));
  }, [utilisateur, redirect, router]);

  // Reading the session again takes this page away, until the workspace is known: what follows must not need it.
  const openSession = async (session: AccountSession) => {
    await retry();
    replaceApplicationRoute(router, resolvePostLoginPath(session, redirect));
  };
  const answerLogin = async (result: LoginResult) => {
    if (result.requiresTwoFactor) setChallenge(result.challenge);
    else await openSession(result.authentication.session);
  };

  if (authStatus === "checking") return <AppBootstrapLoader label="Vérification de la session" />;
  if (authStatus === "authenticated") return <LoadingBubble label="Ouverture de votre espace" />;
  return (
    <AuthPanels title="Ravi de vous revoir" text="Connectez-vous avec votre compte utilisateur Brevantil.">
      {challenge ? (
        <TwoFactorForm
          id="connexion-two-factor"
          name="code"
          text="Saisissez le code à six chiffres de votre application d’authentification pour terminer la connexion."
          submitLabel="Valider"
          backLabel="Retour"
          challengeId={challenge.challengeId}
          onSession={openSession}
          onBack={() => setChallenge(null)}
        />
      ) : (
        <SocialSignIn slotId={socialActionsSlotId}>
          <SignInForm
            credentials={credentials}
            onChange={setCredentials}
            onLogin={answerLogin}
            notices={notices}
            registrationHref={registrationBasePath(null, redirect)}
            socialActionsSlotId={socialActionsSlotId}
          />
        </SocialSignIn>
      )}
    </AuthPanels>
  );
};

export default ConnexionPage;
